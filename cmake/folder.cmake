# folder(PATH [USES FOLDER...] [LIBRARIES LIBRARY...])
#
# Makes the folder PATH a library of all its sources, and its *_test.cpp files the test program
# PATH_test. Sources are found by themselves: a new file needs no edit here. Sub-folders that are
# folders of their own are left out when they are declared first.
set_property(GLOBAL PROPERTY DECLARED_FOLDERS "")

# The standard headers are compiled once for all folders, and once more with the test library for all tests.
add_library(standard_headers STATIC cmake/empty.cpp)
target_precompile_headers(standard_headers PRIVATE cmake/standard_headers.h)
add_library(test_headers STATIC cmake/empty.cpp)
target_link_libraries(test_headers PRIVATE GTest::gmock)
target_precompile_headers(test_headers PRIVATE cmake/standard_headers.h <gmock/gmock.h> <gtest/gtest.h>)

function(folder path)
  cmake_parse_arguments(FOLDER "" "" "USES;LIBRARIES" ${ARGN})
  string(REPLACE "/" "_" name ${path})

  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${path}/*.cpp)
  file(GLOB_RECURSE headers CONFIGURE_DEPENDS ${path}/*.h)
  get_property(declared GLOBAL PROPERTY DECLARED_FOLDERS)
  foreach(other ${declared})
    if(other MATCHES "^${path}/")
      list(FILTER sources EXCLUDE REGEX "^${CMAKE_SOURCE_DIR}/${other}/")
      list(FILTER headers EXCLUDE REGEX "^${CMAKE_SOURCE_DIR}/${other}/")
    endif()
  endforeach()
  set_property(GLOBAL APPEND PROPERTY DECLARED_FOLDERS ${path})

  set(tests ${sources})
  list(FILTER tests INCLUDE REGEX "_test\\.cpp$")
  list(FILTER sources EXCLUDE REGEX "_test\\.cpp$")

  # Every .cpp includes its own header first, which checks that it compiles alone. The other headers are
  # compiled by themselves.
  list(TRANSFORM sources REPLACE "\\.cpp$" ".h" OUTPUT_VARIABLE checked_headers)
  list(REMOVE_ITEM headers "" ${checked_headers})

  list(TRANSFORM FOLDER_USES REPLACE "/" "_")
  if(NOT sources)
    set(sources ${CMAKE_SOURCE_DIR}/cmake/empty.cpp)
  endif()
  add_library(${name} STATIC ${sources})
  target_sources(${name} PUBLIC FILE_SET HEADERS BASE_DIRS ${CMAKE_SOURCE_DIR} FILES ${headers})
  set_target_properties(${name} PROPERTIES VERIFY_INTERFACE_HEADER_SETS ON)
  target_link_libraries(${name} PUBLIC ${FOLDER_USES} ${FOLDER_LIBRARIES})
  target_precompile_headers(${name} REUSE_FROM standard_headers)

  if(tests)
    add_executable(${name}_test ${tests})
    target_link_libraries(${name}_test PRIVATE ${name} engine_testing GTest::gmock)
    target_precompile_headers(${name}_test REUSE_FROM test_headers)
    add_test(NAME ${path} COMMAND ${name}_test --gtest_brief=1 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    set_tests_properties(${path} PROPERTIES TIMEOUT 1800)
    set_property(GLOBAL APPEND PROPERTY TEST_PROGRAMS ${name}_test)
  endif()
endfunction()

# folders_included_by(SOURCES RESULT): the libraries of the folders whose headers these sources include.
function(folders_included_by sources result)
  # A new include may need another folder.
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${sources})
  get_property(declared GLOBAL PROPERTY DECLARED_FOLDERS)
  set(includes "")
  foreach(source ${sources})
    file(STRINGS ${source} lines REGEX "^#include \"")
    list(APPEND includes ${lines})
  endforeach()
  set(libraries "")
  foreach(include ${includes})
    string(REGEX REPLACE "^#include \"(.*)/[^/]*\"$" "\\1" path "${include}")
    while(path AND NOT path IN_LIST declared)
      cmake_path(GET path PARENT_PATH path)
    endwhile()
    if(path)
      string(REPLACE "/" "_" library ${path})
      list(APPEND libraries ${library})
    endif()
  endforeach()
  list(REMOVE_DUPLICATES libraries)
  set(${result} ${libraries} PARENT_SCOPE)
endfunction()
