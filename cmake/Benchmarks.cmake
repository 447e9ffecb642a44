# Each file benchmarks/<name>.cpp becomes a Google Benchmark program, `<name>_benchmark`. Every preset can build them,
# but only the times of the preset `measuring` are meaningful. The program `benchmarks` has them all, and is built much
# faster than all the others, since the game is linked only once.
file(GLOB files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/benchmarks/*.cpp)
function(add_benchmarks name)
    add_program(${name} SOURCES ${ARGN} LINKS program support_game gameserver_parts pack_parts benchmark benchmark_main
                PRECOMPILED game_testing)
    set_target_properties(${name} PROPERTIES EXCLUDE_FROM_ALL ON)
    add_dependencies(${name} content)  # the packed bundles and texts
endfunction()
foreach(file ${files})
    get_filename_component(name ${file} NAME_WE)
    add_benchmarks(${name}_benchmark ${file})
endforeach()
add_benchmarks(benchmarks ${files})
