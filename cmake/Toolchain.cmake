# Language, warnings, sanitizers, and the tools that make builds quick when they are there.
if(NOT CMAKE_BUILD_TYPE)
    set(CMAKE_BUILD_TYPE RelWithDebInfo CACHE STRING "" FORCE)
endif()
set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_CXX_FLAGS_RELWITHDEBINFO "-O2 -g1")
set(CMAKE_CXX_FLAGS_DEBUG "-O0 -g1")
# Designated initialisers name what differs from the defaults.
add_compile_options(-Wall -Wextra -Wno-missing-field-initializers)
string(APPEND CMAKE_CXX_FLAGS " $$CXXWARNINGS")  # the environment's, while ninja runs

if(SANITIZE)
    # The address sanitizer finds null and stray pointers already; testing each access twice makes
    # compiling four times as slow.
    add_compile_options(-fsanitize=address,undefined -fno-sanitize=null,alignment,object-size,vptr
        -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
    if(CMAKE_CXX_COMPILER_ID STREQUAL Clang)
        # It would name the type of every function in the objects, a third of their size, to find
        # calls through a pointer that was cast wrongly; GCC warns of such casts.
        add_compile_options(-fno-sanitize=function)
    endif()
    add_link_options(-fsanitize=address,undefined)
    add_library(sanitizer_settings OBJECT tests/Sanitizers.cpp)
endif()
# The build for tests has a program for each feature. With shared libraries an edit links the one
# that holds it, and none of the programs.
if(SANITIZE AND NOT FUZZ)
    set(BUILD_SHARED_LIBS ON)
    set(CMAKE_LINK_DEPENDS_NO_SHARED ON)
    add_compile_options(-fPIC -fvisibility-inlines-hidden)
    # A function that nobody defines stops a program as it starts, not at the first call.
    add_link_options(LINKER:-z,now LINKER:--no-as-needed)
    string(APPEND CMAKE_SHARED_LINKER_FLAGS " -Wl,-Bsymbolic-functions")
endif()
if(FUZZ)
    add_compile_options(-fsanitize=fuzzer-no-link)
endif()

find_program(CCACHE ccache)
if(CCACHE)
    # Checkouts side by side share what they have compiled.
    set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR}
        CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1 CCACHE_PCH_EXTSUM=1
        CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
        ${CCACHE})
endif()
# A thin archive names its objects and copies none of them.
set(CMAKE_CXX_ARCHIVE_CREATE "<CMAKE_AR> qcT <TARGET> <LINK_FLAGS> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_APPEND "<CMAKE_AR> qT <TARGET> <LINK_FLAGS> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_FINISH "")
find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold LINKER:--threads=2)  # more would mostly wait for each other
endif()
