# Most of the time that a source takes goes into the headers it includes. So the sources of one folder,
# and all of a feature, are compiled together, as one lump; names in unnamed namespaces therefore
# differ within it. CMake's own lumps name their sources by full paths, and checkouts side by side
# share none of them.

option(LUMPS "Compile several sources at once; without, each has to include all that it needs" ON)

# What ./test was told to test by itself is being edited: that feature and its tests are compiled in
# single files, so that an edit is built at once.
file(GLOB EDITED CONFIGURE_DEPENDS RELATIVE ${CMAKE_BINARY_DIR}/edited ${CMAKE_BINARY_DIR}/edited/*)

# is_edited(RESULT PATH): whether the source stands in the folder of such a feature or test.
function(is_edited result path)
    set(${result} OFF PARENT_SCOPE)
    if(path MATCHES "/module/(.+)/|^tests/(.+)/")
        string(REPLACE / ";" folders "${CMAKE_MATCH_1}${CMAKE_MATCH_2}")
        foreach(folder ${folders})
            if(folder IN_LIST EDITED)
                set(${result} ON PARENT_SCOPE)
            endif()
        endforeach()
    endif()
endfunction()

# add_lump(LIST NAME INCLUDED…): appends a source that includes these.
function(add_lump list name)
    list(TRANSFORM ARGN REPLACE "(.+)" "#include \"\\1\"\n" OUTPUT_VARIABLE lines)
    string(JOIN "" lines ${lines})
    set(lump ${CMAKE_BINARY_DIR}/lumps/${name}.cpp)
    file(CONFIGURE OUTPUT ${lump} CONTENT "${lines}" @ONLY)
    if(CMAKE_CXX_COMPILER_ID STREQUAL GNU)  # which takes the sources of a lump for headers
        set_source_files_properties(${lump} PROPERTIES COMPILE_OPTIONS -Wno-subobject-linkage)
    endif()
    set(${list} ${${list}} ${lump} PARENT_SCOPE)
endfunction()

# lump(SOURCES [ENDING]): puts lumps in the place of the sources in this list, one for each folder.
# Where LUMP_FOLDERS is a pattern, there is one for each folder that it matches, with all below. The
# ending of their names tells them from lumps of other sources in the same folders.
function(lump list)
    if(NOT LUMPS)
        return()
    endif()
    set(result)
    set(folders)
    foreach(source ${${list}})
        # In a lump, a source that reads tables would do so for each that the others mention. The
        # answers of the local server bear the plain name of what is asked ("buy").
        file(STRINGS ${source} reads_tables REGEX "/TableReader\\.h")
        file(RELATIVE_PATH path ${CMAKE_SOURCE_DIR} ${source})
        is_edited(edited ${path})
        if(reads_tables OR edited OR source MATCHES "Answers\\.cpp$")
            list(APPEND result ${source})
            continue()
        endif()
        get_filename_component(folder ${path} DIRECTORY)
        if(LUMP_FOLDERS AND path MATCHES "^(${LUMP_FOLDERS})/")
            set(folder ${CMAKE_MATCH_1})
        endif()
        string(MAKE_C_IDENTIFIER ${folder} folder)
        list(APPEND folders ${folder})
        list(APPEND in_${folder} ${path})
    endforeach()
    list(REMOVE_DUPLICATES folders)
    foreach(folder ${folders})
        add_lump(result ${folder}${ARGN} ${in_${folder}})
    endforeach()
    set(${list} ${result} PARENT_SCOPE)
endfunction()
