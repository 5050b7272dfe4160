# The default fonts, linked into build/res/Fonts under the names by which the engine knows them.
function(default_font name file)
    find_file(FONT_${file} ${file} REQUIRED NO_DEFAULT_PATH PATHS
        /usr/share/fonts/truetype/quicksand /usr/share/fonts/truetype/noto
        /usr/share/fonts/opentype/noto)
    get_filename_component(ending ${file} LAST_EXT)
    file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/res/Fonts)
    file(CREATE_LINK ${FONT_${file}} ${CMAKE_BINARY_DIR}/res/Fonts/${name}${ending}
        SYMBOLIC COPY_ON_ERROR)
endfunction()

default_font(Latin Quicksand-Bold.ttf)
default_font(Thai NotoSansThai-Regular.ttf)
default_font(Chinese NotoSansCJK-Regular.ttc)
