# One library, test program or benchmark for a folder; sources are found, not listed.
if(CMAKE_SOURCE_DIR MATCHES "[][]")
    message(FATAL_ERROR "Sources aren't found below a path with brackets: ${CMAKE_SOURCE_DIR}")
endif()

# need_folders(FOLDER…): a mistyped name would otherwise stand for nothing at all.
function(need_folders)
    foreach(folder ${ARGN})
        if(NOT IS_DIRECTORY ${CMAKE_SOURCE_DIR}/${folder})
            message(FATAL_ERROR "There is no folder ${folder}")
        endif()
    endforeach()
endfunction()

# The sources in these folders and below them, but for the folders named with a minus in front.
function(find_sources result folders)
    string(REGEX REPLACE "(^|;)-" "\\1" all "${folders}")
    need_folders(${all})
    set(excluded ${folders})
    list(FILTER excluded INCLUDE REGEX "^-")
    list(FILTER folders EXCLUDE REGEX "^-")
    list(TRANSFORM folders PREPEND ${CMAKE_SOURCE_DIR}/)
    list(TRANSFORM folders APPEND /*.cpp)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folders})
    foreach(folder ${excluded})
        string(SUBSTRING ${folder} 1 -1 folder)
        list(FILTER sources EXCLUDE REGEX "/${folder}/")
    endforeach()
    set(${result} ${sources} PARENT_SCOPE)
endfunction()

# layer(NAME FOLDER LIBRARY…): the code of one layer and the layers that it may use.
function(layer name folder)
    find_sources(sources "${folder}")
    if(sources)
        lump(sources)
        add_library(${name} ${sources})
        set_target_properties(${name} PROPERTIES DEFINE_SYMBOL "")
        target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR})
        target_link_libraries(${name} PUBLIC ${ARGN})
        precompile(${name} ${PRECOMPILED})
    else()
        add_library(${name} INTERFACE)
        target_link_libraries(${name} INTERFACE ${ARGN})
    endif()
endfunction()

# The features below this folder: those that have an Options.h. They stand side by side, or in the
# folder of their subject.
function(find_features result folder)
    need_folders(${folder})
    file(GLOB features CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}
        ${CMAKE_SOURCE_DIR}/${folder}/*/Options.h ${CMAKE_SOURCE_DIR}/${folder}/*/*/Options.h)
    list(TRANSFORM features REPLACE "/Options.h$" "")
    foreach(feature ${features})  # one inside another is a part of it
        list(FILTER features EXCLUDE REGEX "^${feature}/")
    endforeach()
    set(${result} ${features} PARENT_SCOPE)
endfunction()

# features(FOLDER LIBRARY…): one library for each feature; all together they are linked as "screens".
function(features folder)
    find_features(folders ${folder})
    add_library(screens INTERFACE)
    foreach(feature ${folders})
        get_filename_component(name ${feature} NAME)
        set(LUMP_FOLDERS ${feature})
        layer(feature_${name} ${feature} ${ARGN})
        target_link_libraries(screens INTERFACE feature_${name})
        link_whole(feature_${name})
    endforeach()
endfunction()

# link_whole(LIBRARY…): screens, services, channels and answers announce themselves and nobody calls
# them by a symbol, so whoever links one of these libraries gets all of it.
function(link_whole)
    foreach(library ${ARGN})
        get_target_property(type ${library} TYPE)
        if(type STREQUAL STATIC_LIBRARY)
            set_property(GLOBAL APPEND PROPERTY whole_libraries ${library})
        endif()
    endforeach()
endfunction()

function(link_program name)
    target_link_libraries(${name} PRIVATE ${ARGN})
    if(SANITIZE)
        target_link_libraries(${name} PRIVATE sanitizer_settings)
    endif()
    get_property(whole GLOBAL PROPERTY whole_libraries)
    string(JOIN , whole WHOLE_ARCHIVE ${whole})
    set_target_properties(${name} PROPERTIES LINK_LIBRARY_OVERRIDE "${whole}")
endfunction()

# fixtures(NAME FILES LIBRARY…): a library of these sources in tests/app.
function(fixtures name files)
    list(TRANSFORM files REPLACE "(.+)" "${CMAKE_SOURCE_DIR}/tests/app/\\1.cpp")
    add_library(${name} STATIC ${files})
    target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR}/tests)
    target_link_libraries(${name} PUBLIC ${ARGN} GTest::gmock)
    precompile(${name} testing)
endfunction()

# feature_tests(FOLDER LIBRARY…): one test program for each feature, named after it.
function(feature_tests folder)
    need_folders(${folder})
    find_features(folders src/app/module)
    list(TRANSFORM folders REPLACE "^src/app/module" ${folder})
    foreach(feature ${folders})
        get_filename_component(name ${feature} NAME)
        if(EXISTS ${CMAKE_SOURCE_DIR}/${feature})
            set(LUMP_FOLDERS ${feature})
            tests(${name} ${feature} ${ARGN})
        endif()
    endforeach()
endfunction()

# shots(FOLDER LIBRARY…): the program that pictures all screens. Each feature's screens are one test.
# Whoever links "shot_states" can bring them into the states of the files *Shots.cpp, too.
function(shots folder)
    find_sources(sources ${folder})
    list(FILTER sources INCLUDE REGEX "Shots\\.cpp$")
    set(LUMP_FOLDERS "${folder}/[a-z]+")
    lump(sources _shots)
    add_library(shot_states OBJECT ${sources})
    target_link_libraries(shot_states PUBLIC ${ARGN})
    precompile(shot_states playing)
    program(shots tests/shots shot_states)
    precompile(shots playing)
    add_dependencies(shots artwork)
    find_features(folders src/app/module)
    foreach(folder ${folders})
        get_filename_component(feature ${folder} NAME)
        list(APPEND features ${feature})
        suite(${feature} shots)
        get_target_property(type feature_${feature} TYPE)
        if(NOT type STREQUAL INTERFACE_LIBRARY)
            add_test(NAME ${feature}.shots COMMAND shots ${feature})
            test_properties(${feature}.shots)
            string(REGEX REPLACE "^src" tests states ${folder})
            file(GLOB_RECURSE states ${states}/*Shots.cpp)
            count_lines(count "^SHOT" ${states})
            set_tests_properties(${feature}.shots PROPERTIES COST ${count})
        endif()
    endforeach()
    string(JOIN , features ${features})
    target_compile_definitions(shots PRIVATE FEATURES=",${features},")
endfunction()

# steps(FOLDER): each file NAME.steps or NAME.MORE.steps is played through the real programs, as a
# test of the feature or layer NAME.
function(steps folder)
    need_folders(${folder})
    file(GLOB files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${folder}/*.steps)
    foreach(file ${files})
        get_filename_component(test ${file} NAME)
        get_filename_component(owner ${file} NAME_WE)
        suite(${owner} client server_program artwork)
        add_test(NAME ${test} COMMAND ${CMAKE_SOURCE_DIR}/${folder}/play ${CMAKE_BINARY_DIR} ${file})
        test_properties(${test})
        count_lines(cost "^[a-z]" ${file})
        count_lines(second "^2: " ${file})  # two players wait for each other
        math(EXPR cost "${cost} / 4 + 2 * ${second}")
        set_tests_properties(${test} PROPERTIES COST ${cost})
    endforeach()
endfunction()

# suite(NAME TARGET…): suite_NAME builds all that the tests, shots and steps of NAME run.
function(suite name)
    if(NOT TARGET suite_${name})
        add_custom_target(suite_${name})
    endif()
    add_dependencies(suite_${name} rules ${ARGN})
endfunction()

# test_properties(TEST VARIABLE=VALUE…)
function(test_properties test)
    set_tests_properties(${test} PROPERTIES TIMEOUT 1800 FIXTURES_REQUIRED rules
        ENVIRONMENT "SDL_VIDEODRIVER=offscreen;SDL_AUDIODRIVER=dummy;${ARGN}")
endfunction()

# count_lines(RESULT PATTERN FILE…)
function(count_lines result pattern)
    set(count 0)
    foreach(file ${ARGN})
        file(STRINGS ${file} lines REGEX "${pattern}")
        list(LENGTH lines length)
        math(EXPR count "${count} + ${length}")
    endforeach()
    set(${result} ${count} PARENT_SCOPE)
endfunction()

# tests(NAME FOLDER LIBRARY…): many tests run in several processes side by side. A few share one, since
# each process reads the tables anew.
function(tests name folder)
    find_sources(sources "${folder}")
    list(FILTER sources EXCLUDE REGEX "Shots\\.cpp$")
    if(NOT sources)
        return()
    endif()
    count_lines(count "^TEST(_F|_P)?\\(" ${sources})
    lump(sources)
    add_executable(test_${name} ${sources})
    target_include_directories(test_${name} PRIVATE ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/tests)
    link_program(test_${name} ${ARGN} GTest::gmock GTest::gtest_main)
    precompile(test_${name} ${PRECOMPILED})
    add_dependencies(test_${name} artwork rules)
    suite(${name} test_${name})
    math(EXPR shards "1 + ${count} / 15")
    if(shards GREATER 4)
        set(shards 4)
    endif()
    foreach(shard RANGE 1 ${shards})
        math(EXPR index "${shard} - 1")
        add_test(NAME ${name}.${shard} COMMAND test_${name} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
        test_properties(${name}.${shard} GTEST_TOTAL_SHARDS=${shards} GTEST_SHARD_INDEX=${index})
        if(COST)
            set_tests_properties(${name}.${shard} PROPERTIES COST ${COST})
        endif()
    endforeach()
endfunction()

# program(NAME FOLDER LIBRARY…): becomes build/NAME.
function(program name folder)
    find_sources(sources "${folder}")
    lump(sources)
    add_executable(${name} ${sources})
    set_target_properties(${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR})
    target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR})
    link_program(${name} ${ARGN})
endfunction()

# benches(NAME FOLDER LIBRARY…)
function(benches name folder)
    find_sources(sources "${folder}")
    lump(sources)
    add_executable(bench_${name} ${sources})
    target_include_directories(bench_${name} PRIVATE ${CMAKE_SOURCE_DIR}/tests)
    set_target_properties(bench_${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR})
    link_program(bench_${name} ${ARGN} benchmark::benchmark benchmark::benchmark_main)
    set_property(GLOBAL APPEND PROPERTY all_benches bench_${name})
endfunction()

function(finish_benches)
    get_property(all GLOBAL PROPERTY all_benches)
    add_custom_target(benches DEPENDS ${all})
endfunction()

# fuzzers(FOLDER LIBRARY…): each source becomes a program of its own, fuzz_NAME.
#   cmake -S . -B build/fuzz -G Ninja -DCMAKE_CXX_COMPILER=clang++ -DFUZZ=ON -DSANITIZE=ON
#   cmake --build build/fuzz && build/fuzz/fuzz_Layouts -max_total_time=300 FOLDER_OF_SAMPLES
function(fuzzers folder)
    find_sources(sources "${folder}")
    foreach(source ${sources})
        get_filename_component(name ${source} NAME_WE)
        add_executable(fuzz_${name} ${source})
        set_target_properties(fuzz_${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR})
        link_program(fuzz_${name} ${ARGN} -fsanitize=fuzzer)
    endforeach()
endfunction()

# messages(FOLDER): the classes of all messages, included as "proto/NAME.pb.h", and their compiled set.
function(messages folder)
    need_folders(${folder})
    file(GLOB schemas CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${folder}/*.proto)
    set(generated ${CMAKE_BINARY_DIR}/generated)
    file(MAKE_DIRECTORY ${generated}/${folder} ${generated}/fresh/${folder})
    foreach(schema ${schemas})
        get_filename_component(name ${schema} NAME_WE)
        set(files ${generated}/${folder}/${name}.pb.cc ${generated}/${folder}/${name}.pb.h)
        # Made anew when the schema or one of its imports changes. Only what then differs is copied
        # to where the compiler looks.
        set(fresh ${generated}/fresh/${folder}/${name})
        add_custom_command(OUTPUT ${files}
            COMMAND protobuf::protoc -I${CMAKE_SOURCE_DIR} --cpp_out=${generated}/fresh
                --dependency_out=${fresh}.d ${schema}
            COMMAND sed -i "s|/fresh/${folder}/|/${folder}/|g" ${fresh}.d
            # Names that each source has for itself, or several couldn't be compiled together.
            COMMAND sed -i -E "s/\\b(schemas|file_default_instances)\\b/\\1_of_${name}/g" ${fresh}.pb.cc
            COMMAND ${CMAKE_COMMAND} -E copy_if_different ${fresh}.pb.cc ${fresh}.pb.h
                ${generated}/${folder}
            DEPENDS ${schema} DEPFILE ${fresh}.d VERBATIM)
        list(APPEND sources ${files})
        list(APPEND names ${folder}/${name}.pb.cc)
    endforeach()
    set_source_files_properties(${sources} PROPERTIES HEADER_FILE_ONLY ON)  # each is in a lump
    list(LENGTH names count)
    math(EXPR last "${count} - 1")
    foreach(begin RANGE 0 ${last} 8)
        list(SUBLIST names ${begin} 8 some)
        add_lump(sources ${folder}_${begin} ${some})
    endforeach()
    # What the local server saves is no part of the client.
    list(FILTER schemas EXCLUDE REGEX "/server_[^/]*$")
    set(set ${CMAKE_BINARY_DIR}/res/pb/allproto.pb)
    add_custom_command(OUTPUT ${set}
        COMMAND ${CMAKE_COMMAND} -E make_directory ${CMAKE_BINARY_DIR}/res/pb
        COMMAND protobuf::protoc -I${CMAKE_SOURCE_DIR} --include_imports -o ${set} ${schemas}
        DEPENDS ${schemas})
    add_library(messages ${sources} ${set})
    set_target_properties(messages PROPERTIES DEFINE_SYMBOL "")
    target_include_directories(messages SYSTEM PUBLIC ${generated})
    target_link_libraries(messages PUBLIC protobuf::libprotobuf)
    precompile(messages protobuf)
endfunction()
