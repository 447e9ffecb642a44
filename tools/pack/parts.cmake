# Packs the content into content/Bundles whenever the program is built.
add_custom_target(content COMMAND gameserver --package --content ${CMAKE_SOURCE_DIR}/content
                  COMMAND maps ${CMAKE_SOURCE_DIR}/content
                  COMMAND pack ${CMAKE_SOURCE_DIR}/content COMMENT "Packing content" VERBATIM)
if(TARGET diza)
    add_dependencies(diza content)
endif()
