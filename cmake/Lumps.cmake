# Most of the time that a source takes goes into the headers it includes. So the sources of one folder
# are compiled together, as one lump; names in unnamed namespaces therefore differ within a folder.
# CMake's own lumps name their sources by full paths, and checkouts side by side share none of them.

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

# lump(SOURCES): puts lumps in the place of the sources in this list.
function(lump list)
    set(result)
    set(folders)
    foreach(source ${${list}})
        # In a lump, a source that reads tables would do so for each that the others mention. The
        # answers of the local server bear the plain name of what is asked ("buy").
        file(STRINGS ${source} reads_tables REGEX "/TableReader\\.h")
        if(reads_tables OR source MATCHES "Answers\\.cpp$")
            list(APPEND result ${source})
            continue()
        endif()
        file(RELATIVE_PATH source ${CMAKE_SOURCE_DIR} ${source})
        get_filename_component(folder ${source} DIRECTORY)
        string(MAKE_C_IDENTIFIER ${folder} folder)
        list(APPEND folders ${folder})
        list(APPEND in_${folder} ${source})
    endforeach()
    list(REMOVE_DUPLICATES folders)
    foreach(folder ${folders})
        add_lump(result ${folder} ${in_${folder}})
    endforeach()
    set(${list} ${result} PARENT_SCOPE)
endfunction()
