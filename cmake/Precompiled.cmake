# The precompiled headers: `common` (the standard library and src/base) for the program, `testing` (the same with
# GoogleTest) for tests. Made by hand rather than with target_precompile_headers, so that all targets share one and all
# build folders share the compiler cache.

set(BASE_IN_PRECOMPILED OFF)

function(precompile name first_header)
    set(header ${CMAKE_BINARY_DIR}/precompiled/${name}.h)
    set(text "#include \"${first_header}\"\n")
    if(BASE_IN_PRECOMPILED)
        file(GLOB headers CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/src/base/*.h)
        foreach(file ${headers})
            string(APPEND text "#include \"${file}\"\n")
        endforeach()
    endif()
    file(CONFIGURE OUTPUT ${header} CONTENT "${text}" @ONLY)

    string(TOUPPER ${CMAKE_BUILD_TYPE} type)
    separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${type}} -std=c++20")
    set(pch ${CMAKE_BINARY_DIR}/precompiled/${name}.pch)
    add_custom_command(
        OUTPUT ${pch}
        COMMAND ${CMAKE_CXX_COMPILER} ${flags} -I${CMAKE_SOURCE_DIR}/src -Xclang -fno-pch-timestamp
                -fpch-instantiate-templates -x c++-header ${header} -MD -MF ${pch}.d -MT ${pch} -o ${pch}
        COMMAND ${CMAKE_CXX_COMPILER} ${flags} -I${CMAKE_SOURCE_DIR}/src -E -P -x c++ ${header} -o ${pch}.txt
        COMMAND sha256sum < ${pch}.txt > ${pch}.sum
        DEPENDS ${header}
        DEPFILE ${pch}.d
        COMMENT "Precompiling ${name}.h"
        VERBATIM)
    set(PCH_${name} ${pch} PARENT_SCOPE)
endfunction()

precompile(common ${CMAKE_SOURCE_DIR}/cmake/common.h)
precompile(testing ${CMAKE_SOURCE_DIR}/cmake/testing.h)

# Gives a target's sources one of the precompiled headers.
function(use_precompiled target name)
    target_compile_options(${target} PRIVATE "SHELL:-include-pch ${PCH_${name}}" "SHELL:-Xclang -fno-pch-timestamp")
    get_target_property(sources ${target} SOURCES)
    set_source_files_properties(${sources} PROPERTIES OBJECT_DEPENDS ${PCH_${name}})
endfunction()
