# Each folder with sources is a library, and its *_test.cpp files are the test program FOLDER_test. tools/folders finds
# them, with what they use: a new file or folder needs no edit here.

# The standard headers are compiled once for all folders, and once more with the test library for all tests. Tests
# themselves are compiled as quickly as can be (-O0); what they test is what players have.
add_library(standard_headers STATIC cmake/empty.cpp)
target_precompile_headers(standard_headers PRIVATE cmake/standard_headers.h)
add_library(test_headers STATIC cmake/empty.cpp)
target_compile_options(test_headers PRIVATE -O0)
target_link_libraries(test_headers PRIVATE GTest::gmock)
target_precompile_headers(test_headers PRIVATE cmake/standard_headers.h <gmock/gmock.h> <gtest/gtest.h>)

function(folder path)
  cmake_parse_arguments(FOLDER "" "" "SOURCES;HEADERS;TESTS;BENCHMARKS;USES" ${ARGN})
  string(REPLACE "/" "_" name ${path})
  list(TRANSFORM FOLDER_USES REPLACE "/" "_")

  foreach(group ${FOLDER_SOURCES})
    string(REPLACE "," ";" sources ${group})
    get_filename_component(last ${group} NAME_WE)
    set_source_files_properties(${sources} PROPERTIES UNITY_GROUP ${last})
  endforeach()
  string(REPLACE "," ";" FOLDER_SOURCES "${FOLDER_SOURCES}")
  if(NOT FOLDER_SOURCES)
    set(FOLDER_SOURCES cmake/empty.cpp)
  endif()
  # None is linked to those it uses, since its tests use more: each program is, to all it needs.
  add_library(${name} SHARED ${FOLDER_SOURCES})
  set_target_properties(${name} PROPERTIES UNITY_BUILD_MODE GROUP)
  target_link_libraries(${name} INTERFACE ${FOLDER_USES})
  target_precompile_headers(${name} REUSE_FROM standard_headers)

  # Headers compile alone. Every .cpp includes its own first, which shows it for whichever comes first in a group. Those
  # without a .cpp are compiled by themselves.
  list(TRANSFORM FOLDER_SOURCES REPLACE "\\.cpp$" ".h" OUTPUT_VARIABLE checked_headers)
  list(REMOVE_ITEM FOLDER_HEADERS "" ${checked_headers})
  target_sources(${name} PUBLIC FILE_SET HEADERS BASE_DIRS ${CMAKE_SOURCE_DIR} FILES ${FOLDER_HEADERS})
  set_target_properties(${name} PROPERTIES VERIFY_INTERFACE_HEADER_SETS ON)

  # The game and its backend have all folders, whether another one names them or not, but menus for developers.
  if(path MATCHES "^backend/")
    set(BACKEND_FOLDERS ${BACKEND_FOLDERS} ${name} PARENT_SCOPE)
  elseif(path MATCHES "^devtools/menus/")
    set(DEVELOPER_FOLDERS ${DEVELOPER_FOLDERS} ${name} PARENT_SCOPE)
  elseif(NOT path MATCHES "^(tests|benchmarks|cmake|devtools/options|engine/testing)")
    set(GAME_FOLDERS ${GAME_FOLDERS} ${name} PARENT_SCOPE)
  endif()
  if(path MATCHES "^data/records/")
    set(RECORD_FOLDERS ${RECORD_FOLDERS} ${name} PARENT_SCOPE)
  endif()

  if(FOLDER_TESTS)
    add_executable(${name}_test ${FOLDER_TESTS})
    set_target_properties(${name}_test PROPERTIES UNITY_BUILD OFF)
    target_link_libraries(${name}_test PRIVATE ${name} engine_testing)
    target_precompile_headers(${name}_test REUSE_FROM test_headers)
    target_compile_options(${name}_test PRIVATE -O0)
    # Journeys take long: few of them are a share, and they begin first, so that no core waits for the last one.
    set(shares 1)
    set(cost 0)
    if(path MATCHES "^tests/")
      set(journeys 0)
      foreach(file ${FOLDER_TESTS})
        file(STRINGS ${file} tests REGEX "^TEST")
        list(LENGTH tests count)
        math(EXPR journeys "${journeys} + ${count}")
      endforeach()
      math(EXPR shares "(${journeys} + 2) / 3")
      set(cost 1)
    endif()
    foreach(share RANGE 1 ${shares})
      set(test ${path})
      if(shares GREATER 1)
        set(test "${path} ${share}")
      endif()
      math(EXPR index "${share} - 1")
      add_test(NAME ${test} COMMAND ${name}_test --gtest_brief=1 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
      # The longest takes a minute, and some more with the sanitizers. What hangs is to be known soon.
      set_tests_properties(${test} PROPERTIES TIMEOUT 600 COST ${cost}
                           ENVIRONMENT "GTEST_TOTAL_SHARDS=${shares};GTEST_SHARD_INDEX=${index}")
    endforeach()
  endif()

  # Built on demand: tools/benchmark
  foreach(source ${FOLDER_BENCHMARKS})
    get_filename_component(benchmark ${source} NAME_WE)
    add_executable(${benchmark} EXCLUDE_FROM_ALL ${source})
    target_link_libraries(${benchmark} PRIVATE whole_game benchmark::benchmark_main)
  endforeach()
endfunction()
