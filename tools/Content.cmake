# The target `content`: everything that designers wrote, packed into the folder that the programs look into.
# Each packer has a folder of its own there, and does only what has changed.
set(CONTENT ${CMAKE_BINARY_DIR}/content)
add_custom_target(content ALL)

add_subdirectory(tools/pack_data)
file(GLOB_RECURSE written CONFIGURE_DEPENDS content/[^.]*)
set(listed ${CMAKE_BINARY_DIR}/written.txt)  # so that a file that has gone is noticed, too
file(CONFIGURE OUTPUT ${listed} CONTENT "${written}")
add_custom_command(
  OUTPUT data.made
  BYPRODUCTS ${BUILTIN}
  COMMAND pack_data ${CMAKE_SOURCE_DIR}/content ${CONTENT}/data
  COMMAND ${CMAKE_COMMAND} -E touch data.made
  DEPENDS pack_data ${written} ${listed}
  COMMENT "Checking tables and texts"
  VERBATIM)
add_custom_target(data DEPENDS data.made)
add_dependencies(content data)

# What the code asks for by name.
add_custom_command(
  OUTPUT names.checked
  COMMAND pack_data --code ${CMAKE_SOURCE_DIR}/content ${CMAKE_SOURCE_DIR} ${HOUSE}
  COMMAND ${CMAKE_COMMAND} -E touch names.checked
  DEPENDS pack_data ${written} ${listed} ${SOURCES} ${SCREENS} ${CMAKE_SOURCE_DIR}/tools/pack_media/Frames.cpp
  COMMENT "Checking that every text and picture named in the code is there"
  VERBATIM)
add_custom_target(names DEPENDS names.checked)
add_dependencies(content names)

add_subdirectory(tools/pack_media)
execute_process(COMMAND ${CMAKE_SOURCE_DIR}/tools/fetch-icons OUTPUT_VARIABLE icons OUTPUT_STRIP_TRAILING_WHITESPACE
                COMMAND_ERROR_IS_FATAL ANY)
set(ICONS ${icons} CACHE INTERNAL "for tools/build: they may lie in a home that another player can't read")
file(GLOB sources CONFIGURE_DEPENDS content/pictures/[^.]*.csv content/sounds/[^.]*)
set(instruments /usr/share/sounds/sf3/MuseScore_General_Lite.sf3)
set(theme ${CMAKE_SOURCE_DIR}/foundation/look/Theme.qml)
# Drawing takes minutes; whoever has drawn the same picture on this machine shares it.
file(GLOB program LIST_DIRECTORIES false CONFIGURE_DEPENDS tools/pack_media/[^.]*)
set(style)
foreach(file IN LISTS program)
  file(SHA1 ${file} sum)
  string(APPEND style ${sum})
endforeach()
string(SHA1 style "${style}")
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${program})
cmake_path(GET icons PARENT_PATH cache)
add_custom_command(
  OUTPUT media.made
  COMMAND pack_media --content ${CMAKE_SOURCE_DIR}/content --icons ${icons} --theme ${theme}
          --instruments ${instruments} --out ${CONTENT}/media --made media.made
          --store ${cache}/made --program ${style}
  DEPENDS pack_media ${sources} ${listed} ${theme} ${icons} ${instruments}
  COMMENT "Drawing pictures, playing music"
  VERBATIM)
add_custom_target(media DEPENDS media.made)
add_dependencies(content media)
add_dependencies(cindervaults content)
