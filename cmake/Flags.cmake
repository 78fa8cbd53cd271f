# All targets are compiled with the same flags, so that they can share one precompiled header.
add_compile_options(-Wall -Wextra -Wpedantic -Werror -Wshadow -Wno-missing-field-initializers)
# The standard library itself uses deprecated code.
add_compile_options(-Wno-deprecated-declarations)
if(CMAKE_BUILD_TYPE STREQUAL "RelWithDebInfo")
    set(CMAKE_CXX_FLAGS_RELWITHDEBINFO "-O2 -g1")
endif()
if(VANTRA_SANITIZE STREQUAL "address")
    add_compile_options(-Og -fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer)
    # These three checks take a quarter of the compile time, and reading a null pointer ends a test without them, too.
    add_compile_options(-fno-sanitize=null,alignment,pointer-overflow)
    add_link_options(-fsanitize=address,undefined)
elseif(VANTRA_SANITIZE STREQUAL "thread")
    add_compile_options(-O1 -fsanitize=thread)
    add_link_options(-fsanitize=thread)
endif()

find_program(CCACHE ccache)
if(CCACHE)
    # ccache reuses results with a precompiled header only if it is told which differences to ignore, and shares them
    # between build folders only if paths are relative to the checkout.
    set(CMAKE_CXX_COMPILER_LAUNCHER env
        CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
        CCACHE_PCH_EXTSUM=1 ${CCACHE})
    # The precompiled header contains the path of its checkout, so ccache must not give it to another one. The commands
    # that use it contain no such path.
    list(APPEND CMAKE_CXX_COMPILE_OPTIONS_CREATE_PCH -frandom-seed=${CMAKE_BINARY_DIR} -Xclang -fno-pch-timestamp)
    set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -include <PCH_HEADER>)
endif()
find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()

# signPrecompiled(target): compiling a precompiled header twice gives different bytes, so ccache would not recognise
# results that were made with the other one. It compares this signature of the header's content instead.
function(signPrecompiled TARGET)
    set(SOURCES cmake/Common.h)  # and all headers of ours that it includes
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
