# Each file routes/<Name>.cpp adds the routes of one feature in `void Add<Name>(Rules&)`. This lists the files for
# game/Rules.cpp, so that a new file needs no edit elsewhere.
file(GLOB files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/gameserver/routes/*.cpp)
set(rows "")
foreach(file ${files})
    get_filename_component(feature ${file} NAME_WE)
    string(APPEND rows "ROUTES(${feature})\n")
endforeach()
file(CONFIGURE OUTPUT lists/gameserver_routes.inc CONTENT "${rows}" @ONLY)

set(parts_links sqlite3)
set(parts_precompiled gameserver)
