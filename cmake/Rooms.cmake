# room(engine/store LIBS PkgConfig::SQLITE) makes the target "engine-store" from the sources in that folder; with DEEP,
# also from those in its subfolders.
# These are object libraries, because a class that only registers itself would be dropped from a static one.
function(room PATH)
    cmake_parse_arguments(ROOM "DEEP" "" "LIBS" ${ARGN})
    string(REPLACE "/" "-" NAME ${PATH})
    if(ROOM_DEEP)
        file(GLOB_RECURSE SOURCES CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${PATH}/*.cpp)
    else()
        file(GLOB SOURCES CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${PATH}/*.cpp)
    endif()
    if(NOT SOURCES)
        return()
    endif()
    add_library(${NAME} OBJECT ${SOURCES})
    target_include_directories(${NAME} PUBLIC ${CMAKE_SOURCE_DIR})
    target_link_libraries(${NAME} PUBLIC glm::glm Threads::Threads ${ROOM_LIBS})
    target_precompile_headers(${NAME} REUSE_FROM common)
    if(PATH MATCHES "^(engine|game)/")
        set_property(GLOBAL APPEND PROPERTY WHOLE_GAME ${NAME})
    endif()
endfunction()

# inhabit(target engine-base engine-store) links the objects of those rooms, and what they need, into a program.
# inhabit(target whole-game) takes all of the engine and the game.
function(inhabit TARGET)
    get_property(WHOLE_GAME GLOBAL PROPERTY WHOLE_GAME)
    string(REPLACE "whole-game" "${WHOLE_GAME}" ROOMS "${ARGN}")
    foreach(NAME ${ROOMS})
        if(TARGET ${NAME})
            target_link_libraries(${TARGET} PRIVATE ${NAME})
        endif()
    endforeach()
endfunction()
