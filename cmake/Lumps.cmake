# Most of the time that a source takes goes into the headers it includes. So the sources of one folder
# are compiled together, as one lump; names in unnamed namespaces therefore differ within a folder.

# lump(TARGET)
function(lump target)
    get_target_property(sources ${target} SOURCES)
    foreach(source ${sources})
        # In a lump these would make a reader for every table that the others mention.
        file(STRINGS ${source} makes_tables REGEX "/TableReader\\.h")
        if(makes_tables)
            set_source_files_properties(${source} PROPERTIES SKIP_UNITY_BUILD_INCLUSION ON)
        endif()
        get_filename_component(folder ${source} DIRECTORY)
        file(RELATIVE_PATH folder ${CMAKE_SOURCE_DIR} ${folder})
        string(MAKE_C_IDENTIFIER ${folder} folder)
        set_source_files_properties(${source} PROPERTIES UNITY_GROUP ${folder})
    endforeach()
    set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
endfunction()
