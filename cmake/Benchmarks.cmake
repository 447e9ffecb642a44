# Each file benchmarks/<name>.cpp becomes a Google Benchmark program, `<name>_benchmark`. Every preset can build them,
# but only the times of the preset `measuring` are meaningful.
file(GLOB files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/benchmarks/*.cpp)
add_custom_target(benchmarks)
foreach(file ${files})
    get_filename_component(name ${file} NAME_WE)
    add_program(${name}_benchmark SOURCES ${file} LINKS program support_game gameserver_parts pack_parts benchmark benchmark_main
                PRECOMPILED game_testing)
    set_target_properties(${name}_benchmark PROPERTIES EXCLUDE_FROM_ALL ON)
    add_dependencies(benchmarks ${name}_benchmark)
endforeach()
