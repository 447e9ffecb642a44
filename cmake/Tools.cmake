# Each folder tools/<name>/ with a main.cpp becomes a program. Its other files form a library for tests/<name>/.
file(GLOB mains CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/*/main.cpp)
foreach(main ${mains})
    get_filename_component(folder ${main} DIRECTORY)
    get_filename_component(name ${folder} NAME)
    set(parts_links "")
    set(parts_precompiled common)
    include(${folder}/parts.cmake OPTIONAL)  # its additional libraries
    add_floor(${name}_parts FOLDERS tools/${name} EXCEPT "/tools/${name}/main.cpp$" LINKS engine ${parts_links}
              INCLUDES tools PRECOMPILED ${parts_precompiled})
    add_program(${name} SOURCES ${main} LINKS ${name}_parts)
    set_target_properties(${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/tools)
endforeach()
