# Headers of the standard library, of protobuf and of the test framework are compiled once for all
# targets. None of the project's own is among them, so that no edit ever rebuilds everything.
if(CMAKE_CXX_COMPILER_ID STREQUAL Clang)
    # CMake would name the header a second time, by a full path that spoils ccache's keys.
    set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)
endif()

function(precompiled_set name)
    set(empty ${CMAKE_BINARY_DIR}/generated/precompiled.cpp)
    file(CONFIGURE OUTPUT ${empty} CONTENT "")
    add_library(precompiled_${name} OBJECT ${empty})
    list(TRANSFORM ARGN REPLACE "(.+)" "<\\1>" OUTPUT_VARIABLE headers)
    target_precompile_headers(precompiled_${name} PRIVATE ${headers})
    # The compiled header holds its own path. ccache goes by this file in its place, so that
    # checkouts side by side share their objects.
    set(header ${CMAKE_BINARY_DIR}/CMakeFiles/precompiled_${name}.dir/cmake_pch.hxx)
    file(CONFIGURE OUTPUT ${header}${CMAKE_PCH_EXTENSION}.sum
        CONTENT "${ARGN} ${Protobuf_VERSION} ${GTest_VERSION}")
    set_target_properties(precompiled_${name} PROPERTIES CXX_COMPILER_LAUNCHER "")
endfunction()

set(standard algorithm array chrono cmath deque filesystem functional map memory numeric optional
    ranges set span sstream stdexcept string string_view unordered_map variant vector)
set(protobuf arena.h extension_set.h generated_enum_reflection.h generated_message_reflection.h
    generated_message_util.h message.h repeated_field.h unknown_field_set.h)
list(TRANSFORM protobuf PREPEND google/protobuf/)
precompiled_set(standard ${standard})
precompiled_set(protobuf ${standard} ${protobuf})
precompiled_set(testing ${standard} ${protobuf} gmock/gmock.h)
target_link_libraries(precompiled_testing PRIVATE GTest::gmock)

# precompile(TARGET standard|protobuf|testing)
function(precompile target set)
    target_precompile_headers(${target} REUSE_FROM precompiled_${set})
    if(CMAKE_CXX_COMPILER_ID STREQUAL GNU)
        target_compile_options(${target} PRIVATE -fpch-preprocess)  # lets ccache see them
    else()
        target_compile_options(${target} PRIVATE "SHELL:-Xclang -fno-pch-timestamp")
    endif()
endfunction()
