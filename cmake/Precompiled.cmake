# The precompiled headers. Each contains cmake/<name>.h and all headers of src/base. CMake's target_precompile_headers
# isn't used, so that targets can share them, and all build folders can share the compiler cache.

# precompile(name [flag…]). Targets that use the header are compiled with the same flags.
function(precompile name)
    set(header precompiled/${name}.h)  # relative, like all paths here, so that its checksum is the same in every folder
    set(text "#include \"../cmake/${name}.h\"\n")
    file(GLOB headers CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/src/base/*.h)
    foreach(file ${headers})
        string(APPEND text "#include \"${file}\"\n")
    endforeach()
    file(CONFIGURE OUTPUT ${header} CONTENT "${text}" @ONLY)

    string(TOUPPER ${CMAKE_BUILD_TYPE} type)
    separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${type}} -std=c++20")
    file(RELATIVE_PATH root ${CMAKE_BINARY_DIR} ${CMAKE_SOURCE_DIR})
    list(APPEND flags ${ARGN} -I${root}src -I${root}tests -I${root}tools -x c++-header ${header})
    set(pch precompiled/${name}.pch)
    add_custom_command(
        OUTPUT ${pch}
        COMMAND ${IN_HUGE_PAGES} ${CMAKE_SOURCE_DIR}/cmake/precompile ${pch} ${CMAKE_CXX_COMPILER} ${flags}
        DEPENDS ${CMAKE_BINARY_DIR}/${header} ${CMAKE_SOURCE_DIR}/cmake/precompile
        DEPFILE ${pch}.d
        COMMENT "Precompiling ${name}.h"
        VERBATIM)
    # Its own target lets it start before the libraries of the floors that use it are built.
    add_custom_target(precompiled_${name} DEPENDS ${CMAKE_BINARY_DIR}/${pch})
    set(PCH_${name} ${CMAKE_BINARY_DIR}/${pch} PARENT_SCOPE)
    set(PCH_FLAGS_${name} ${ARGN} PARENT_SCOPE)
endfunction()

foreach(name common rules frame game testing rules_testing game_testing)
    precompile(${name})
endforeach()
foreach(name engine gameserver)
    precompile(${name} ${OPTIMISED})
endforeach()

# Compiles a target's sources with one of the precompiled headers.
function(use_precompiled target name)
    target_compile_options(${target} PRIVATE ${PCH_FLAGS_${name}} "SHELL:-include-pch ${PCH_${name}}"
                                             "SHELL:-Xclang -fno-pch-timestamp")
    get_target_property(sources ${target} SOURCES)
    set_source_files_properties(${sources} PROPERTIES OBJECT_DEPENDS ${PCH_${name}})
endfunction()
