# Most of what the compiler reads are headers that nearly every source of a layer includes. Each set
# is compiled once. A header of the project's own is in a set only if its edit would rebuild nearly
# all of that layer anyway.
if(CMAKE_CXX_COMPILER_ID STREQUAL Clang)
    # CMake would name the header a second time, by a full path that spoils ccache's keys.
    set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)
endif()

# precompiled_set(NAME LIBRARY HEADER…): the library is the one whose users share the set.
function(precompiled_set name library)
    set(empty ${CMAKE_BINARY_DIR}/generated/precompiled.cpp)
    file(CONFIGURE OUTPUT ${empty} CONTENT "")
    add_library(precompiled_${name} OBJECT ${empty})
    list(TRANSFORM ARGN REPLACE "(.+)" "<\\1>" OUTPUT_VARIABLE headers)
    target_precompile_headers(precompiled_${name} PRIVATE ${headers})
    target_link_libraries(precompiled_${name} PRIVATE ${library})
    # The compiled header holds its own path. ccache goes by this file and by the headers that were
    # read, so that checkouts side by side share their objects.
    set(header ${CMAKE_BINARY_DIR}/CMakeFiles/precompiled_${name}.dir/cmake_pch.hxx)
    file(CONFIGURE OUTPUT ${header}${CMAKE_PCH_EXTENSION}.sum
        CONTENT "${ARGN} ${Protobuf_VERSION} ${GTest_VERSION}")
    set_target_properties(precompiled_${name} PROPERTIES CXX_COMPILER_LAUNCHER "")
endfunction()

set(standard algorithm array chrono cmath deque filesystem functional future map memory numeric
    optional ranges set span sstream stdexcept string string_view unordered_map variant vector
    nlohmann/json.hpp)
set(protobuf arena.h extension_set.h generated_enum_reflection.h generated_message_reflection.h
    generated_message_util.h message.h repeated_field.h unknown_field_set.h)
list(TRANSFORM protobuf PREPEND google/protobuf/)
list(PREPEND protobuf ${standard})
set(testing ${protobuf} gmock/gmock.h)
precompiled_set(standard engine_libraries ${standard})
precompiled_set(protobuf engine_libraries ${protobuf})
precompiled_set(screens frame ${protobuf} app/Registry.h app/config/table/Tables.h
    app/events/EventManager.h app/extension/Ex.h app/extension/mvc/Controller.h
    app/manager/GameManager.h app/model/heroes/CharacterRecord.h engine/text/Label.h
    engine/ui/ScrollView.h net/Nets.h)
precompiled_set(server combat ${protobuf} server/game/Answers.h server/game/Hooks.h
    server/game/Trade.h)
precompiled_set(testing GTest::gmock ${testing})
precompiled_set(playing play ${testing} app/Play.h app/Registry.h app/events/EventManager.h
    app/model/RoleData.h server/game/GameServer.h server/game/Role.h)

if(SANITIZE)  # tests spend most of their time in the engine and the tables, which seldom change
    target_compile_options(precompiled_standard PRIVATE -O1)
endif()

# precompile(TARGET SET)
function(precompile target set)
    target_precompile_headers(${target} REUSE_FROM precompiled_${set})
    get_target_property(options precompiled_${set} COMPILE_OPTIONS)
    if(options)
        target_compile_options(${target} PRIVATE ${options})
    endif()
    if(CMAKE_CXX_COMPILER_ID STREQUAL GNU)
        target_compile_options(${target} PRIVATE -fpch-preprocess)  # lets ccache see them
    else()
        target_compile_options(${target} PRIVATE "SHELL:-Xclang -fno-pch-timestamp")
    endif()
endfunction()
