# The house: floors, their folders, and what each folder may include.
#
#   floor(3)
#   folder(NAME [FOR_TESTS] [WITHOUT room...] [USES folder...] [CALLS_UP folder...] [LIBRARIES library...])
#
# All sources below src/NAME, its rooms too, become one object library, so that registrations in them survive
# linking. WITHOUT names rooms that are folders of their own. FOR_TESTS keeps a folder out of the game.
#
# USES names folders of the same floor or below. CALLS_UP names higher ones, which only .cpp files may include. In the
# game, all of engine and core go without saying. The test "folders" checks all this, see check-folders.sh.
file(WRITE ${PROJECT_BINARY_DIR}/folders.txt "")

macro(floor number)
  set(current_floor ${number})
endmacro()

function(folder name)
  cmake_parse_arguments(ARG "FOR_TESTS" "" "WITHOUT;USES;CALLS_UP;LIBRARIES" ${ARGN})
  list(JOIN ARG_USES " " uses)
  list(JOIN ARG_CALLS_UP " " calls_up)
  file(APPEND ${PROJECT_BINARY_DIR}/folders.txt "${name}:${current_floor}:${uses}:${calls_up}\n")

  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/src/${name}/*.cpp)
  foreach(room ${ARG_WITHOUT})
    list(FILTER sources EXCLUDE REGEX "/src/${name}/${room}/")
  endforeach()
  list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
  if(NOT sources)
    return()
  endif()

  string(REPLACE "/" "." target "src/${name}")
  add_library(${target} OBJECT ${sources})
  target_link_libraries(${target} PRIVATE ${ARG_LIBRARIES})
  compile_in_batches(${target} ${sources})
  if(current_floor EQUAL 0)
    compile_as_engine(${target})
  else()
    compile_as_game(${target})
  endif()
  if(NOT ARG_FOR_TESTS)
    set_property(GLOBAL APPEND PROPERTY folders ${name})
    set_property(GLOBAL APPEND PROPERTY folder_libraries ${ARG_LIBRARIES})
  endif()
endfunction()

# Neighbours need the same headers and templates, so a room's sources are compiled together, some at a time: few enough
# that a change to one of them is quick.
function(compile_in_batches target)
  set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
  foreach(source ${ARGN})
    cmake_path(GET source PARENT_PATH path)
    cmake_path(GET path FILENAME room)
    math(EXPR count_${room} "${count_${room}} + 1")
    math(EXPR batch "(${count_${room}} - 1) / 10")
    set_source_files_properties(${source} PROPERTIES UNITY_GROUP ${room}${batch})
  endforeach()
endfunction()

# Tests spend most of their time in the engine, so it is optimised for them too.
function(compile_as_engine target)
  target_compile_options(${target} PRIVATE $<$<STREQUAL:${CONFIG},checked>:-O1>)
  if(NOT target STREQUAL standard_headers)
    target_precompile_headers(${target} REUSE_FROM standard_headers)
  endif()
endfunction()

function(compile_as_game target)
  target_precompile_headers(${target} REUSE_FROM game_headers)
endfunction()

function(folder_objects target name)
  string(REPLACE "/" "." object_library "src/${name}")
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
  target_link_libraries(${target} PRIVATE folder_libraries)
endfunction()
