# Ordered lists of classes that are found at start-up: src/main/<name>.txt, one row `ClassName header/path.h` for each
# class, `#` for remarks. A row counts once its header exists, so a list can be complete from its first day.
# Makes lists/<name>.h (the includes) and lists/<name>.inc (a line `ROW(ClassName)` for each class, in order); both are
# written anew only when they change.
function(class_list file)
    get_filename_component(name ${file} NAME_WE)
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${file})
    file(GLOB_RECURSE headers CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/src/*.h)

    file(STRINGS ${file} rows REGEX "^[A-Za-z_]")
    set(includes "#pragma once\n\n")
    set(body "")
    foreach(row ${rows})
        if(NOT row MATCHES "^([A-Za-z0-9_:]+)[ \t]+([^ \t]+)")
            message(FATAL_ERROR "${file}: expected `ClassName header/path.h`, found `${row}`")
        endif()
        set(class ${CMAKE_MATCH_1})
        set(header ${CMAKE_MATCH_2})
        if(header IN_LIST headers)
            string(APPEND includes "#include \"${header}\"\n")
            string(APPEND body "ROW(${class})\n")
        endif()
    endforeach()
    file(CONFIGURE OUTPUT lists/${name}.h CONTENT "${includes}" @ONLY)
    file(CONFIGURE OUTPUT lists/${name}.inc CONTENT "${body}" @ONLY)
endfunction()
