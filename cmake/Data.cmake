# The data folder, which holds all that the game reads. Programs find it beside themselves. In a build folder it consists
# of links, so that what a designer changes is seen at once, and of the packed pictures.
set(VANTRA_DATA ${CMAKE_BINARY_DIR}/data)
set(PACKAGES ${CMAKE_SOURCE_DIR}/node_modules)
set(FAMILY ${PACKAGES}/@lobehub/fluent-emoji-3d)

# The font files that `engine/draw/text/Font.cpp` names.
foreach(PART latin-700 latin-ext-700 hebrew-700)
    list(APPEND FONTS ${PACKAGES}/@fontsource/fredoka/files/fredoka-${PART}-normal.woff2)
endforeach()
foreach(PART cyrillic-900 cyrillic-ext-900 vietnamese-900 latin-900)
    list(APPEND FONTS ${PACKAGES}/@fontsource/nunito/files/nunito-${PART}-normal.woff2)
endforeach()
set(NOTO /usr/share/fonts/truetype/noto/NotoSans)
foreach(SCRIPT Arabic Thaana Devanagari Bengali Gurmukhi Gujarati Oriya Tamil Telugu Kannada Malayalam Sinhala Thai Lao
        Myanmar Khmer Armenian Georgian Ethiopic "")
    list(APPEND FONTS ${NOTO}${SCRIPT}-Bold.ttf)
endforeach()
list(APPEND FONTS /usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc /usr/share/fonts/truetype/ancient-scripts/Symbola_hint.ttf)

# What designers made. Their drawings are only read by the packer.
file(GLOB ASSETS CONFIGURE_DEPENDS LIST_DIRECTORIES true ${CMAKE_SOURCE_DIR}/assets/*)
list(REMOVE_ITEM ASSETS ${CMAKE_SOURCE_DIR}/assets/pictures)

if(VANTRA_SANITIZE)
    # A sanitized packer would be slow and write the same bytes, so these builds share the data of the plain one.
    file(CREATE_LINK ${CMAKE_SOURCE_DIR}/build/play/data ${VANTRA_DATA} SYMBOLIC)
else()
    file(MAKE_DIRECTORY ${VANTRA_DATA}/fonts)
    foreach(FILE ${ASSETS})
        get_filename_component(NAME ${FILE} NAME)
        file(CREATE_LINK ${FILE} ${VANTRA_DATA}/${NAME} SYMBOLIC)
    endforeach()
    foreach(FILE ${FONTS})
        get_filename_component(NAME ${FILE} NAME)
        file(CREATE_LINK ${FILE} ${VANTRA_DATA}/fonts/${NAME} SYMBOLIC)
    endforeach()
endif()
