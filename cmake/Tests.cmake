# The folders of tests/ mirror those of src/. Each becomes a GoogleTest program, linked with the floor that it tests.
# engine/web and each folder of features/ have separate programs.
enable_testing()

# The code that tests share. tests/support/ itself may only use the engine, its folder rules/ also the rules of a
# battle, and its folder game/ the whole game.
add_floor(support FOLDERS tests/support EXCEPT "tests/support/(rules|game|main)/" LINKS engine gmock gtest
          INCLUDES tests PRECOMPILED testing)
add_floor(support_rules FOLDERS tests/support/rules LINKS rules gmock gtest INCLUDES tests PRECOMPILED rules_testing)
add_floor(support_game FOLDERS tests/support/game LINKS game support support_rules INCLUDES tests PRECOMPILED game_testing)

# The main function of all test programs. Those of the game also tell where it is when a test fails.
set(main_folder ${CMAKE_SOURCE_DIR}/tests/support/main)
add_library(test_main OBJECT ${main_folder}/main.cpp ${main_folder}/calls.cpp)
use_precompiled(test_main testing)
add_library(test_main_of_game OBJECT ${main_folder}/game.cpp)
use_precompiled(test_main_of_game game_testing)
foreach(library test_main test_main_of_game)
    target_include_directories(${library} PRIVATE ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/tests)
endforeach()

set(links_base base)
set(links_engine engine support)
set(links_engine_web engine support)
foreach(tool gameserver pack)  # a server to connect to, and the packer of bundles
    if(TARGET ${tool}_parts)
        list(APPEND links_engine_web ${tool}_parts)
    endif()
endforeach()
set(links_foundation foundation support)
set(links_rules rules support_rules)
set(links_main program support_game)
set(links_journeys program support_game)

file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/tests ${CMAKE_SOURCE_DIR}/tests/*.cpp)
list(FILTER files EXCLUDE REGEX "^support/")
set(subjects "")
foreach(file ${files})
    if(file MATCHES "^engine/web/")
        set(subject engine_web)
    elseif(file MATCHES "^features/([^/]+)/")
        set(subject ${CMAKE_MATCH_1})
    elseif(file MATCHES "^([^/]+)/")  # separate, since a second MATCHES would replace CMAKE_MATCH_1
        set(subject ${CMAKE_MATCH_1})
    else()
        message(FATAL_ERROR "tests/${file}: put it into the folder of what it tests")
    endif()
    list(APPEND subjects ${subject})
    list(APPEND sources_${subject} ${CMAKE_SOURCE_DIR}/tests/${file})
endforeach()
list(REMOVE_DUPLICATES subjects)

# Tests that start the whole game or play its server are slow, so those of a subject run in four parallel parts:
# <subject>.0 to <subject>.3.
function(add_shares subject)
    foreach(share RANGE 3)
        add_test(NAME ${subject}.${share} COMMAND ${subject}_tests --gtest_brief=1 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
        set_tests_properties(${subject}.${share} PROPERTIES ENVIRONMENT "GTEST_TOTAL_SHARDS=4;GTEST_SHARD_INDEX=${share}")
    endforeach()
endfunction()

add_custom_target(tests)  # builds every test program
foreach(subject ${subjects})
    if(DEFINED links_${subject})
        set(links ${links_${subject}})
    elseif(TARGET ${subject}_parts)  # the tests of a tool
        set(links ${subject}_parts support)
    else()
        set(links program support_game gameserver_parts pack_parts)
    endif()
    set(precompiled testing)
    set(main $<TARGET_OBJECTS:test_main>)
    if(support_game IN_LIST links)
        set(precompiled game_testing)
        list(APPEND main $<TARGET_OBJECTS:test_main_of_game>)
    elseif(support_rules IN_LIST links)
        set(precompiled rules_testing)
    endif()
    add_program(${subject}_tests SOURCES ${sources_${subject}} ${main}
                LINKS ${links} gmock gtest PRECOMPILED ${precompiled})
    target_include_directories(${subject}_tests PRIVATE ${CMAKE_SOURCE_DIR}/tests)
    add_dependencies(tests ${subject}_tests)
    if(program IN_LIST links OR subject STREQUAL gameserver)
        add_dependencies(${subject}_tests content)  # the packed bundles and texts
        add_shares(${subject})
    else()
        add_test(NAME ${subject} COMMAND ${subject}_tests --gtest_brief=1 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    endif()
endforeach()

add_test(NAME links COMMAND ${CMAKE_SOURCE_DIR}/tools/check-floors ${CMAKE_BINARY_DIR})

# Journeys play against the local game server.
if(TARGET journeys_tests AND TARGET gameserver)
    add_dependencies(journeys_tests gameserver)
endif()

# Each tests/journeys/<name>.play is a script for the real program. Scripts that check the screen are played at both
# screen sizes, but not under the sanitisers, which would find nothing new. Short ones are also played by a player whose
# connection is bad (tools/disturb), which the long ones would make too slow.
file(GLOB scripts CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/journeys/*.play)
foreach(script ${scripts})
    get_filename_component(name ${script} NAME_WE)
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${script})
    file(STRINGS ${script} checks REGEX "^check")
    set(sizes 1024x768)
    if(checks AND NOT CMAKE_BUILD_TYPE STREQUAL "Sanitised")
        list(APPEND sizes 1334x750)
    endif()
    foreach(size ${sizes})
        add_test(NAME journey_${name}_${size} COMMAND diza --script ${script} --size ${size}
                 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    endforeach()

    file(STRINGS ${script} lines REGEX "^[a-z]")
    file(STRINGS ${script} shows_layout REGEX "^#! --view")
    list(LENGTH lines length)
    if(length LESS 20 AND NOT shows_layout)
        add_test(NAME disturbed_${name} COMMAND diza --script ${script} --disturb "lost push"
                 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    endif()
endforeach()

# The whole story. The sanitisers, which are slow, see it only until alliances have raids: after that it has little but
# battles.
set(last_shire C01_S102)
if(CMAKE_BUILD_TYPE STREQUAL "Sanitised")
    set(last_shire C01_S188)
endif()
file(RELATIVE_PATH build ${CMAKE_SOURCE_DIR}/build ${CMAKE_BINARY_DIR})
add_test(NAME story COMMAND tools/story ${last_shire} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
set_tests_properties(story PROPERTIES ENVIRONMENT "PRESET=${build}")
add_dependencies(tests diza)

# The longest begin first, so that none is still running when all others have ended.
get_property(tests DIRECTORY PROPERTY TESTS)
list(FILTER tests INCLUDE REGEX "tutorial|alliance|openScreens|bossSeries|^engine$|^story$")
set_tests_properties(${tests} PROPERTIES COST 1000)
