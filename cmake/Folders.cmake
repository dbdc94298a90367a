# folder(NAME [FOR_TESTS] [USES folder...] [LIBRARIES library...])
#
# Builds all sources of src/NAME as one object library, so that registrations in them survive linking. FOR_TESTS keeps
# it out of the game.
# A folder may include headers only of itself, of the folders it USES, and of those that they use. The engine's never
# use the game's; the game's own know one another where the game needs it.
file(WRITE ${PROJECT_BINARY_DIR}/folders.txt "")  # read by the test "folders"
function(folder name)
  cmake_parse_arguments(ARG "FOR_TESTS" "" "USES;LIBRARIES" ${ARGN})
  string(REPLACE "/" "." target ${name})
  file(GLOB sources CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/src/${name}/*.cpp ${PROJECT_SOURCE_DIR}/src/${name}/*.h)
  add_library(${target} OBJECT ${sources})
  set_target_properties(${target} PROPERTIES LINKER_LANGUAGE CXX)
  target_include_directories(${target} PUBLIC ${PROJECT_SOURCE_DIR}/src)
  target_link_libraries(${target} PRIVATE ${ARG_LIBRARIES})
  use_standard_headers(${target})
  if(NOT ARG_FOR_TESTS)
    set_property(GLOBAL APPEND PROPERTY folders ${name})
    set_property(GLOBAL APPEND PROPERTY folder_libraries ${ARG_LIBRARIES})
  endif()
  list(JOIN ARG_USES " " uses)
  file(APPEND ${PROJECT_BINARY_DIR}/folders.txt "${name} ${uses}\n")
endfunction()

# One precompiled set of standard headers, the same for every folder.
function(use_standard_headers target)
  if(TARGET standard_headers)
    target_precompile_headers(${target} REUSE_FROM standard_headers)
  endif()
endfunction()

function(folder_objects target name)
  string(REPLACE "/" "." object_library ${name})
  target_sources(${target} PRIVATE $<TARGET_OBJECTS:${object_library}>)
endfunction()

# Links a program from the objects of every folder, but for those that are FOR_TESTS. Their libraries are linked too, but
# not offered to its sources: a program that includes few headers is compiled less often.
function(link_folders target)
  get_property(names GLOBAL PROPERTY folders)
  get_property(libraries GLOBAL PROPERTY folder_libraries)
  list(REMOVE_DUPLICATES libraries)
  foreach(name ${names})
    folder_objects(${target} ${name})
  endforeach()
  if(NOT TARGET folder_libraries)
    add_library(folder_libraries INTERFACE)
    foreach(library ${libraries})
      target_link_libraries(folder_libraries INTERFACE $<LINK_ONLY:${library}>)
    endforeach()
  endif()
  target_include_directories(${target} PRIVATE ${PROJECT_SOURCE_DIR}/src)
  target_link_libraries(${target} PRIVATE folder_libraries)
endfunction()
