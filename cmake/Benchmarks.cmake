# benchmarks/<name>.cpp: one Google Benchmark program each, `<name>_benchmark`.
file(GLOB files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/benchmarks/*.cpp)
add_custom_target(benchmarks)
foreach(file ${files})
    get_filename_component(name ${file} NAME_WE)
    add_program(${name}_benchmark SOURCES ${file} LINKS support_game gameserver_parts benchmark benchmark_main)
    add_dependencies(benchmarks ${name}_benchmark)
endforeach()
