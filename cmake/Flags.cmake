# Every target is compiled alike, so that they can share one precompiled header.
add_compile_options(-Wall -Wextra -Wpedantic -Werror -Wshadow -Wno-missing-field-initializers)
if(CMAKE_CXX_COMPILER_ID STREQUAL "Clang")
    # It also means what the standard library itself uses. GCC tells of ours.
    add_compile_options(-Wno-deprecated-declarations)
endif()
if(CMAKE_BUILD_TYPE STREQUAL "RelWithDebInfo")
    set(CMAKE_CXX_FLAGS_RELWITHDEBINFO "-O2 -g1")
endif()
if(VANTRA_SANITIZE STREQUAL "address")
    add_compile_options(-Og -fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer)
    # These three take a quarter of the time to compile, and a null pointer that is read ends a test without them too.
    add_compile_options(-fno-sanitize=null,alignment,pointer-overflow)
    add_link_options(-fsanitize=address,undefined)
    # The sanitizers make GCC see uninitialised reads that are none.
    add_compile_options($<$<CXX_COMPILER_ID:GNU>:-Wno-maybe-uninitialized>)
elseif(VANTRA_SANITIZE STREQUAL "thread")
    add_compile_options(-O1 -fsanitize=thread $<$<CXX_COMPILER_ID:GNU>:-Wno-tsan>)
    add_link_options(-fsanitize=thread)
endif()

find_program(CCACHE ccache)
if(CCACHE)
    # ccache keeps results with a precompiled header only when told what may differ, and shares them
    # between build folders only when paths are taken relative to the checkout.
    set(CMAKE_CXX_COMPILER_LAUNCHER env
        CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
        CCACHE_PCH_EXTSUM=1 ${CCACHE})
    add_compile_options(-fpch-preprocess)
    if(CMAKE_CXX_COMPILER_ID STREQUAL "Clang")
        # The precompiled header itself names its checkout, so another one must not get it; whoever uses it names no path.
        list(APPEND CMAKE_CXX_COMPILE_OPTIONS_CREATE_PCH -frandom-seed=${CMAKE_BINARY_DIR} -Xclang -fno-pch-timestamp)
        set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -include <PCH_HEADER>)
    endif()
endif()
find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()

# signPrecompiled(target): two compilations of a precompiled header differ in their bytes, and so nothing made with the one
# would be found for the other. ccache takes this signature of what the header holds for it instead.
function(signPrecompiled TARGET)
    set(SOURCES cmake/Common.h)  # and whatever that includes of ours
    set(SIGNATURE "")
    while(SOURCES)
        list(POP_FRONT SOURCES SOURCE)
        file(SHA256 ${CMAKE_SOURCE_DIR}/${SOURCE} SUM)
        string(APPEND SIGNATURE "${SOURCE} ${SUM}\n")
        set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${SOURCE})
        list(APPEND SEEN ${SOURCE})
        file(STRINGS ${CMAKE_SOURCE_DIR}/${SOURCE} INCLUDES REGEX "^#include \"")
        list(TRANSFORM INCLUDES REPLACE "^#include \"(.*)\".*" "\\1")
        list(APPEND SOURCES ${INCLUDES})
        list(REMOVE_DUPLICATES SOURCES)
        list(REMOVE_ITEM SOURCES ${SEEN})
    endwhile()
    file(CONFIGURE OUTPUT ${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${TARGET}.dir/cmake_pch.hxx${CMAKE_PCH_EXTENSION}.sum
         CONTENT "${TARGET}\n${SIGNATURE}")
endfunction()
