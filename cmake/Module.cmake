# module(PATH LINKS module ... [LIBS library ...] [TEST_LINKS module ...] [SANITIZE asan tsan] [LONG])
#
# A module is a folder of src/ with its own library; src/PATH/*.cpp become the library,
# tests/PATH/*.cpp its test program. New files need no entry anywhere.
#
# LINKS: the modules that this one uses. Its files may include headers of these, and of the modules that these link, but no
# others: tests/project checks that.
# TEST_LINKS: further modules that only its tests use.
# SANITIZE: the sanitizer builds in which CI runs the module's tests again.
# LONG: some tests take a minute, so ctest starts them early. Otherwise they would be left running alone at the end.
set_property(GLOBAL PROPERTY MODULES "")

function(module PATH)
  cmake_parse_arguments(M "LONG" "" "LINKS;LIBS;TEST_LINKS;SANITIZE" ${ARGN})
  string(REPLACE "/" "_" NAME ${PATH})
  string(REPLACE "/" "_" LINKS "${M_LINKS}")
  string(REPLACE "/" "_" TEST_LINKS "${M_TEST_LINKS}")
  set_property(GLOBAL APPEND_STRING PROPERTY MODULES "${PATH}: ${M_LINKS}\n")

  file(GLOB SOURCES CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/src/${PATH}/*.cpp)
  if(SOURCES)
    add_library(${NAME} STATIC ${SOURCES})
    target_link_libraries(${NAME} PUBLIC ${LINKS} ${M_LIBS} project_flags)
  else()
    add_library(${NAME} INTERFACE)
    target_link_libraries(${NAME} INTERFACE ${LINKS} ${M_LIBS} project_flags)
  endif()

  file(GLOB TESTS CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/tests/${PATH}/*.cpp)
  if(TESTS)
    add_executable(test_${NAME} ${TESTS})
    target_link_libraries(test_${NAME} PRIVATE ${NAME} ${TEST_LINKS} GTest::gmock GTest::gtest_main)
    target_include_directories(test_${NAME} PRIVATE ${PROJECT_SOURCE_DIR}/tests)
    target_compile_options(test_${NAME} PRIVATE -O0)  # builds in half the time; only the game's own code must be fast
    # One label for all, such as all-asan-tsan: gtest_discover_tests would tear a list of labels apart.
    set(LABEL all ${M_SANITIZE})
    list(JOIN LABEL "-" LABEL)
    set(COST 0)
    if(M_LONG)
      set(COST 95)
    endif()
    gtest_discover_tests(test_${NAME} TEST_PREFIX "${NAME}." DISCOVERY_MODE PRE_TEST NO_PRETTY_VALUES
      WORKING_DIRECTORY ${PROJECT_SOURCE_DIR}
      PROPERTIES LABELS ${LABEL} COST ${COST} TIMEOUT 3600)  # ROUNDS=500 ./test holes takes half an hour
    foreach(SANITIZER ${M_SANITIZE})
      set_property(GLOBAL APPEND PROPERTY MODULE_TESTS_${SANITIZER} test_${NAME})
    endforeach()
    whole(test_${NAME})
  endif()
endfunction()

# ctest runs each test in a process of its own. ./test --label whole runs all tests of a program in one process, as in a
# debugger, and so finds those that depend on what another test leaves behind.
function(whole PROGRAM)
  add_test(NAME whole.${PROGRAM} COMMAND ${PROGRAM} WORKING_DIRECTORY ${PROJECT_SOURCE_DIR})
  set_tests_properties(whole.${PROGRAM} PROPERTIES LABELS whole TIMEOUT 3600)
  set_property(GLOBAL APPEND PROPERTY MODULE_TESTS_whole ${PROGRAM})
endfunction()

# Called after the last module. Writes the modules and their links to modules.txt for the include test, and adds the build
# targets tests_asan, tests_tsan and tests_whole.
function(finish_modules)
  get_property(MODULE_LIST GLOBAL PROPERTY MODULES)
  file(WRITE ${PROJECT_BINARY_DIR}/modules.txt "${MODULE_LIST}")
  foreach(LABEL asan tsan whole)
    get_property(TESTS GLOBAL PROPERTY MODULE_TESTS_${LABEL})
    add_custom_target(tests_${LABEL})
    if(TESTS)
      add_dependencies(tests_${LABEL} ${TESTS})
    endif()
  endforeach()
endfunction()
