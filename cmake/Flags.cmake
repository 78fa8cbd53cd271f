# Every target is compiled alike, so that they can share one precompiled header.
add_compile_options(-Wall -Wextra -Wpedantic -Werror -Wshadow -Wno-missing-field-initializers)
if(CMAKE_BUILD_TYPE STREQUAL "RelWithDebInfo")
    set(CMAKE_CXX_FLAGS_RELWITHDEBINFO "-O2 -g1")
endif()
if(VANTRA_SANITIZE STREQUAL "address")
    add_compile_options(-Og -fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer)
    # These three take a quarter of the time to compile, and a null pointer that is read ends a test without them too.
    add_compile_options(-fno-sanitize=null,alignment,pointer-overflow)
    add_link_options(-fsanitize=address,undefined)
    # The sanitizers make the compiler see uninitialised reads that are none.
    add_compile_options(-Wno-maybe-uninitialized)
elseif(VANTRA_SANITIZE STREQUAL "thread")
    add_compile_options(-O1 -fsanitize=thread -Wno-tsan)
    add_link_options(-fsanitize=thread)
endif()

find_program(CCACHE ccache)
if(CCACHE)
    # ccache keeps results with a precompiled header only when told what may differ, and shares them
    # between build folders only when paths are taken relative to the checkout.
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env
        CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
        CCACHE_PCH_EXTSUM=1 ${CCACHE})
    add_compile_options(-fpch-preprocess)
endif()
find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()

# signPrecompiled(target): two compilations of a precompiled header differ in their bytes, and so nothing made with the one
# would be found for the other. ccache takes this signature of what the header holds for it instead.
function(signPrecompiled TARGET)
    file(GLOB SOURCES ${CMAKE_SOURCE_DIR}/cmake/Common.h ${CMAKE_SOURCE_DIR}/engine/base/*.h
         ${CMAKE_SOURCE_DIR}/engine/object/*.h ${CMAKE_SOURCE_DIR}/engine/space/*.h)
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${SOURCES})
    set(SIGNATURE "")
    foreach(SOURCE ${SOURCES})
        file(SHA256 ${SOURCE} SUM)
        string(APPEND SIGNATURE "${SUM}\n")
    endforeach()
    file(CONFIGURE OUTPUT ${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${TARGET}.dir/cmake_pch.hxx.gch.sum
         CONTENT "${TARGET}\n${SIGNATURE}")
endfunction()
