# Most of the time that a source takes goes into the headers it includes. So the sources of one folder
# are compiled together, as one lump; names in unnamed namespaces therefore differ within a folder.

# lump(TARGET)
function(lump target)
    get_target_property(sources ${target} SOURCES)
    foreach(source ${sources})
        get_filename_component(folder ${source} DIRECTORY)
        file(RELATIVE_PATH folder ${CMAKE_SOURCE_DIR} ${folder})
        string(MAKE_C_IDENTIFIER ${folder} group)
        set_source_files_properties(${source} PROPERTIES UNITY_GROUP ${group})
        # In a lump, a source that reads tables would do so for each that the others mention. The
        # answers of the local server bear the plain name of what is asked ("buy").
        file(STRINGS ${source} reads_tables REGEX "/TableReader\\.h")
        if(reads_tables OR source MATCHES "Answers\\.cpp$")
            set_source_files_properties(${source} PROPERTIES SKIP_UNITY_BUILD_INCLUSION ON)
        endif()
    endforeach()
    set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
    if(CMAKE_CXX_COMPILER_ID STREQUAL GNU)  # which takes the sources of a lump for headers
        target_compile_options(${target} PRIVATE -Wno-subobject-linkage)
    endif()
endfunction()
