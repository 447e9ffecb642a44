# Ordered lists of classes that the program needs at start-up. src/main/<name>.txt has a line `ClassName` for each
# class, and comments with `#`. The class must be in a ClassName.h anywhere in src/, or the line names its header:
# `ClassName header/path.h`. This makes lists/<name>.h with the includes and lists/<name>.inc with a line
# `ROW(ClassName)` for each class, in order. Both are only written when they change.
function(class_list file)
    get_filename_component(name ${file} NAME_WE)
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${file})
    file(GLOB_RECURSE headers CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/src/*.h)

    file(STRINGS ${file} rows REGEX "^[A-Za-z_]")
    set(includes "#pragma once\n\n")
    set(body "")
    foreach(row ${rows})
        if(NOT row MATCHES "^([A-Za-z0-9_:]+)[ \t]*([^ \t]*)$")
            message(FATAL_ERROR "${file}: expected `ClassName` or `ClassName header/path.h`, found `${row}`")
        endif()
        set(class ${CMAKE_MATCH_1})
        set(header ${CMAKE_MATCH_2})
        if(NOT header)
            string(REGEX REPLACE "^.*::" "" header "${class}")
            string(REGEX MATCH "[^;]*/${header}\\.h" header "${headers}")
        endif()
        if(NOT header IN_LIST headers)
            message(FATAL_ERROR "${file}: the row `${row}` has no header")
        endif()
        string(APPEND includes "#include \"${header}\"\n")
        string(APPEND body "ROW(${class})\n")
    endforeach()
    file(CONFIGURE OUTPUT lists/${name}.h CONTENT "${includes}" @ONLY)
    file(CONFIGURE OUTPUT lists/${name}.inc CONTENT "${body}" @ONLY)
endfunction()

# Makes <folder>/all.h, which includes all headers below a folder of src/.
function(header_list folder)
    file(GLOB_RECURSE headers CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/src/${folder}/*.h)
    list(TRANSFORM headers REPLACE "(.+)" "#include \"\\1\"")
    list(JOIN headers "\n" includes)
    file(CONFIGURE OUTPUT ${folder}/all.h CONTENT "#pragma once\n${includes}\n" @ONLY)
endfunction()

# Components, settings, behaviours of animation states, screens and popups need no list: the build finds them in the
# headers (tools/list-classes). It writes one source file for each subsystem, so that a changed header only recompiles
# that of its own subsystem.
function(found_classes target)
    file(GLOB_RECURSE headers CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/src/*.h)
    list(FILTER headers EXCLUDE REGEX "^base/")
    set(parts "")
    foreach(header ${headers})
        subsystem_of(src/${header} part)
        list(APPEND parts ${part})
    endforeach()
    list(REMOVE_DUPLICATES parts)
    list(FILTER parts EXCLUDE REGEX "^src/engine")
    list(TRANSFORM parts REPLACE "^src/" "")
    list(TRANSFORM parts REPLACE "/" "_")
    set(files "")
    foreach(part all ${parts})
        list(APPEND files ${CMAKE_BINARY_DIR}/lists/classes/${part}.cpp)
    endforeach()

    foreach(list screens popups)
        list(APPEND files ${CMAKE_BINARY_DIR}/lists/classes/${list}.h ${CMAKE_BINARY_DIR}/lists/classes/${list}.inc)
    endforeach()

    list(TRANSFORM headers PREPEND ${CMAKE_SOURCE_DIR}/src/)
    add_custom_command(
        OUTPUT ${files}
        COMMAND ${CMAKE_SOURCE_DIR}/tools/list-classes ${CMAKE_BINARY_DIR}/lists/classes ${parts}
        DEPENDS ${headers} ${CMAKE_SOURCE_DIR}/src/ui/screens/screenTable.cpp ${CMAKE_SOURCE_DIR}/tools/list-classes
        COMMENT "Finding the classes that content may name"
        VERBATIM)
    target_sources(${target} PRIVATE ${files})
    set_source_files_properties(${files} PROPERTIES OBJECT_DEPENDS ${PCH_game})
endfunction()
