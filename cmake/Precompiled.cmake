# The precompiled headers, each made of cmake/<name>.h and all of src/base: `common` for the lower floors, `game` with
# some of the engine for floors 5 and 6, `testing` and `game_testing` with GoogleTest for their tests. Made by hand
# rather than with target_precompile_headers, so that targets share them and all build folders share the compiler cache.

function(precompile name)
    set(header precompiled/${name}.h)  # relative, like all paths here, so that its sum is the same in every folder
    set(text "#include \"../cmake/${name}.h\"\n")
    file(GLOB headers CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/src/base/*.h)
    foreach(file ${headers})
        string(APPEND text "#include \"${file}\"\n")
    endforeach()
    file(CONFIGURE OUTPUT ${header} CONTENT "${text}" @ONLY)

    string(TOUPPER ${CMAKE_BUILD_TYPE} type)
    separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${type}} -std=c++20")
    file(RELATIVE_PATH root ${CMAKE_BINARY_DIR} ${CMAKE_SOURCE_DIR})
    list(APPEND flags -I${root}src -x c++-header ${header})
    set(pch precompiled/${name}.pch)
    add_custom_command(
        OUTPUT ${pch}
        COMMAND ${CMAKE_SOURCE_DIR}/cmake/precompile ${pch} ${CMAKE_CXX_COMPILER} ${flags}
        DEPENDS ${CMAKE_BINARY_DIR}/${header} ${CMAKE_SOURCE_DIR}/cmake/precompile
        DEPFILE ${pch}.d
        COMMENT "Precompiling ${name}.h"
        VERBATIM)
    set(PCH_${name} ${CMAKE_BINARY_DIR}/${pch} PARENT_SCOPE)
endfunction()

foreach(name common testing game game_testing gameserver)
    precompile(${name})
    # Without a target of its own it would wait for all libraries of the floors that use it.
    add_custom_target(precompiled_${name} DEPENDS ${PCH_${name}})
endforeach()

# Gives a target's sources one of the precompiled headers.
function(use_precompiled target name)
    target_compile_options(${target} PRIVATE "SHELL:-include-pch ${PCH_${name}}" "SHELL:-Xclang -fno-pch-timestamp")
    get_target_property(sources ${target} SOURCES)
    set_source_files_properties(${sources} PROPERTIES OBJECT_DEPENDS ${PCH_${name}})
endfunction()
