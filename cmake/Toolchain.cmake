# The compiler flags, the linker and the compiler cache for all targets.

if(NOT CMAKE_CXX_COMPILER_ID STREQUAL "Clang")
    message(FATAL_ERROR "Use clang 16: cmake --preset daily. g++ 12 builds many coroutines wrongly.")
endif()
if(NOT CMAKE_BUILD_TYPE)
    set(CMAKE_BUILD_TYPE Daily)
endif()

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_CXX_SCAN_FOR_MODULES OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)

# Content and servers may send numbers of any size, so integer overflow must wrap. Without contraction, floating-point
# results are the same on every machine.
string(APPEND CMAKE_CXX_FLAGS " -Wall -Wextra -Werror -Woverloaded-virtual -Wno-missing-field-initializers"
                              " -fwrapv -ffp-contract=off -fdiagnostics-color=always"
                              " -fmacro-prefix-map=${CMAKE_SOURCE_DIR}/=")

set(CMAKE_CXX_FLAGS_DAILY "-O0 -g1")
file(RELATIVE_PATH root ${CMAKE_BINARY_DIR} ${CMAKE_SOURCE_DIR})
set(CMAKE_CXX_FLAGS_SANITISED "-O0 -g1 -fno-omit-frame-pointer -fsanitize=address,undefined \
-fno-sanitize-recover=undefined -fsanitize-ignorelist=${root}cmake/sanitised.txt")
set(CMAKE_CXX_FLAGS_COVERED "-O0 -fprofile-instr-generate -fcoverage-mapping")
set(CMAKE_CXX_FLAGS_PLAYING "-O1 -g1")  # most of the speed of -O2 for less of its compile time
set(CMAKE_CXX_FLAGS_MEASURING "-O2 -g1")

# The floors up to foundation and the game's server are only an eighth of the code, but take most of the time of a test.
# So they are optimised in every build, and so is what paints the map.
if(CMAKE_BUILD_TYPE MATCHES "Daily|Sanitised|Covered")
    set(OPTIMISED -O1)
    add_link_options(-no-pie)  # tests link and start the whole game often, and both are quicker without relocations
endif()

find_program(MOLD mold)
find_program(LLD NAMES ld.lld-16 ld.lld)
if(MOLD)
    add_link_options(-fuse-ld=mold)
elseif(LLD)
    add_link_options(--ld-path=${LLD})
endif()
add_link_options(-Wl,--as-needed)
add_link_options(-rdynamic)  # call stacks need the names of functions

option(BEAR_MISSING "Link although symbols are missing: for work beside somebody's half-written files" OFF)
if(BEAR_MISSING)
    add_link_options(-Wl,--warn-unresolved-symbols)
endif()

# Linking the whole game needs much memory, so only two programs are linked at the same time.
set_property(GLOBAL PROPERTY JOB_POOLS links=2)
set(CMAKE_JOB_POOL_LINK links)

# Thin archives only list their object files, so nothing is copied after a change.
set(CMAKE_CXX_ARCHIVE_CREATE "<CMAKE_AR> qcT <TARGET> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_APPEND "<CMAKE_AR> qT <TARGET> <OBJECTS>")

# The compiler takes its memory in huge pages, which saves a fifth to a third of its time.
set(IN_HUGE_PAGES env GLIBC_TUNABLES=glibc.malloc.hugetlb=1:glibc.malloc.mmap_threshold=1073741824)
set(CMAKE_CXX_COMPILER_LAUNCHER ${IN_HUGE_PAGES})

# All build folders share one compiler cache. Paths are relative to the project, and precompiled headers are identified
# by a checksum of their sources (see Precompiled.cmake). Don't add include_file_mtime to the sloppiness: if a header
# were saved during a compilation, the cache would store the object made from the old header for the new one.
find_program(CCACHE ccache)
if(CCACHE)
    list(APPEND CMAKE_CXX_COMPILER_LAUNCHER
        CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1
        CCACHE_PCH_EXTSUM=1 CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
endif()
