# `cmake --install build/play --prefix FOLDER` puts the program and its data into a folder that can be moved, copied to
# another machine and played there. The notices of the pictures and letters that it carries lie beside them.
install(TARGETS vantra DESTINATION .)
foreach(FILE ${ASSETS})
    if(IS_DIRECTORY ${FILE})
        install(DIRECTORY ${FILE} DESTINATION data PATTERN README.md EXCLUDE)
    else()
        install(FILES ${FILE} DESTINATION data)
    endif()
endforeach()
install(FILES ${FONTS} DESTINATION data/fonts)
install(FILES ${VANTRA_DATA}/pictures.tsv ${VANTRA_DATA}/pictures.bin DESTINATION data)
foreach(FAMILY fredoka nunito)
    install(FILES ${PACKAGES}/@fontsource/${FAMILY}/LICENSE DESTINATION data/notices RENAME ${FAMILY}.txt)
endforeach()
install(FILES /usr/share/doc/fonts-noto-core/copyright DESTINATION data/notices RENAME noto.txt)
install(FILES /usr/share/doc/fonts-noto-cjk/copyright DESTINATION data/notices RENAME noto-cjk.txt)
install(FILES /usr/share/doc/fonts-symbola/copyright DESTINATION data/notices RENAME symbola.txt)

# The entry for the desktop's menu names the folder, which is known only now.
install(FILES cmake/vantra.svg DESTINATION .)
install(CODE "cmake_path(ABSOLUTE_PATH CMAKE_INSTALL_PREFIX NORMALIZE OUTPUT_VARIABLE FOLDER)
    configure_file(\"${CMAKE_SOURCE_DIR}/cmake/vantra.desktop\" \"\$ENV{DESTDIR}\${FOLDER}/vantra.desktop\" @ONLY)")
