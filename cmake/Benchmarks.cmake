# benchmarks/<name>.cpp: one Google Benchmark program each, `<name>_benchmark`.
file(GLOB files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/benchmarks/*.cpp)
add_custom_target(benchmarks)
foreach(file ${files})
    get_filename_component(name ${file} NAME_WE)
    add_program(${name}_benchmark SOURCES ${file} LINKS game support gameserver_parts benchmark benchmark_main)
    target_include_directories(${name}_benchmark PRIVATE ${CMAKE_SOURCE_DIR}/tests)
    add_dependencies(benchmarks ${name}_benchmark)
endforeach()
