# How every folder of the project is built. A folder's CMakeLists.txt says only what it depends on.

include(GoogleTest)
find_package(PkgConfig REQUIRED)

option(WARNINGS_AS_ERRORS "Stop at the first compiler warning" OFF)
set(SANITIZE "" CACHE STRING "Sanitizers for all code, as clang names them: address,undefined or thread")

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)
set(CMAKE_CXX_FLAGS_RELWITHDEBINFO "-O2 -g1")

# Floating point keeps its standard meaning everywhere: scripts carry 64-bit ids as the bits of a double.
add_compile_options(-Wall -Wextra -Wno-unused-parameter -Wno-missing-field-initializers -fno-fast-math -pthread)
if(WARNINGS_AS_ERRORS)
  add_compile_options(-Werror)
endif()
if(SANITIZE)
  add_compile_options(-fsanitize=${SANITIZE} -fno-sanitize-recover=all -fno-omit-frame-pointer)
  add_link_options(-fsanitize=${SANITIZE})
  if(SANITIZE MATCHES address)
    # Checks of each pointer, which find little that the address sanitizer doesn't, take a third of the compiler's time.
    add_compile_options(-fno-sanitize=alignment,null,object-size,vptr)
    set(for_fuzzing -fsanitize=fuzzer-no-link) # for code that tests/fuzz runs
  endif()
  # Shared by a hundred test programs, or these would take 23 GB.
  set(BUILD_SHARED_LIBS ON)
  set(CMAKE_POSITION_INDEPENDENT_CODE ON)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_SOURCE_DIR}/cmake/compile.sh ${CMAKE_SOURCE_DIR}
      ${CMAKE_COMMAND} -E env CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1
      CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
endif()
string(REGEX MATCH "^[0-9]+" clang_version ${CMAKE_CXX_COMPILER_VERSION})
find_program(LLD NAMES ld.lld-${clang_version} ld.lld)
if(LLD)
  add_link_options(--ld-path=${LLD})
endif()

# Precompiled headers. A folder takes the one that the variable `precompiled` names, its tests the one of
# `precompiled_for_tests`; both pass on to the folders below. The build knows when they are stale; the compiler's own
# check would refuse them for every -D of a system library.
function(house_precompiled name)
  file(GENERATE OUTPUT ${CMAKE_BINARY_DIR}/${name}.cpp CONTENT "")
  add_library(${name} OBJECT ${CMAKE_BINARY_DIR}/${name}.cpp)
  target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR} ${CMAKE_BINARY_DIR}/generated)
  target_compile_options(${name} PRIVATE -Xclang -fno-pch-timestamp)
  target_precompile_headers(${name} PRIVATE ${ARGN})
  if("<gtest/gtest.h>" IN_LIST ARGN)
    target_link_libraries(${name} GTest::gtest)
  endif()
endfunction()
find_package(GTest REQUIRED)
house_precompiled(precompiled_engine <cmake/Precompiled.h>)
house_precompiled(precompiled_client <cmake/PrecompiledClient.h>)
house_precompiled(precompiled_engine_tests <cmake/Precompiled.h> <gtest/gtest.h>)
house_precompiled(precompiled_client_tests <cmake/PrecompiledClient.h> <gtest/gtest.h>)
add_dependencies(precompiled_client client_core) # the generated headers
add_dependencies(precompiled_client_tests client_core)
set(precompiled precompiled_engine)
set(precompiled_for_tests precompiled_engine_tests)

function(use_precompiled target from)
  target_precompile_headers(${target} REUSE_FROM ${from})
  target_compile_options(${target} PRIVATE "SHELL:-Xclang -fno-pch-timestamp" "SHELL:-Xclang -fno-validate-pch")
endfunction()

# A system library by its pkg-config name, as the target PkgConfig::NAME.
function(system_library name package)
  if(NOT TARGET PkgConfig::${name})
    pkg_check_modules(${name} REQUIRED IMPORTED_TARGET GLOBAL ${package})
  endif()
endfunction()

# Appends to a list all that a library of ours depends on, directly or not.
function(collect_house_depends library list)
  if(TARGET ${library})
    get_target_property(depends ${library} HOUSE_DEPENDS)
    foreach(depend IN LISTS depends)
      if(depend AND NOT depend IN_LIST ${list})
        list(APPEND ${list} ${depend})
        collect_house_depends(${depend} ${list})
      endif()
    endforeach()
  endif()
  set(${list} ${${list}} PARENT_SCOPE)
endfunction()

# Our own libraries are linked whole, because classes, windows and handlers register themselves from
# their own files and nothing else names those files.
function(link_house_libraries target scope)
  set_property(TARGET ${target} PROPERTY HOUSE_DEPENDS ${ARGN})
  # A library named beside another one that brings it along would be linked twice.
  set(brought)
  foreach(library IN LISTS ARGN)
    collect_house_depends(${library} brought)
  endforeach()
  list(REMOVE_ITEM ARGN ${brought} "")
  foreach(library IN LISTS ARGN)
    target_link_libraries(${target} ${scope} $<LINK_LIBRARY:WHOLE_ARCHIVE,${library}>)
  endforeach()
endfunction()

# Answers the sources of this folder, also of those below it that have no CMakeLists.txt of their own.
function(house_sources variable)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_SOURCE_DIR} *.cpp *.h)
  file(GLOB_RECURSE lists CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_SOURCE_DIR} CMakeLists.txt)
  foreach(list IN LISTS lists)
    get_filename_component(folder ${list} DIRECTORY)
    if(folder)
      list(FILTER sources EXCLUDE REGEX "^${folder}/")
    endif()
  endforeach()
  set(${variable} ${sources} PARENT_SCOPE)
endfunction()

# house_library(NAME [DEPENDS our libraries] [LIBRARIES system libraries] [SOURCES generated files])
# builds the sources of this folder into one library.
function(house_library name)
  cmake_parse_arguments(arg "" "" "DEPENDS;LIBRARIES;SOURCES" ${ARGN})
  house_sources(sources)
  add_library(${name} ${sources} ${arg_SOURCES})
  target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR} ${CMAKE_BINARY_DIR}/generated)
  link_house_libraries(${name} PUBLIC ${arg_DEPENDS})
  target_link_libraries(${name} PUBLIC ${arg_LIBRARIES})
  use_precompiled(${name} ${precompiled})
  set_property(GLOBAL APPEND PROPERTY HOUSE_LIBRARIES ${name})
endfunction()

# Answers the libraries of a folder and all below it, for programs that must know every class, whichever folder it
# stands in. The folder must have been added before.
function(house_libraries_below variable folder)
  get_property(libraries GLOBAL PROPERTY HOUSE_LIBRARIES)
  set(below)
  foreach(library IN LISTS libraries)
    get_target_property(source ${library} SOURCE_DIR)
    if(source MATCHES "^${CMAKE_SOURCE_DIR}/${folder}/")
      list(APPEND below ${library})
    endif()
  endforeach()
  set(${variable} ${below} PARENT_SCOPE)
endfunction()

# house_generate(VARIABLE COMMAND FOLDER INPUTS schema texts OUTPUTS files) runs a command of the generator during the
# build, which writes into a folder below build/generated, and puts the files into VARIABLE for SOURCES of a library.
function(house_generate variable command folder)
  cmake_parse_arguments(arg "" "" "INPUTS;OUTPUTS" ${ARGN})
  set(output_folder ${CMAKE_BINARY_DIR}/generated/${folder})
  list(TRANSFORM arg_OUTPUTS PREPEND ${output_folder}/)
  add_custom_command(OUTPUT ${arg_OUTPUTS} COMMAND generator ${command} ${output_folder} ${arg_INPUTS}
                     DEPENDS generator ${arg_INPUTS} COMMENT "Generating ${folder} from its ${command}")
  set(${variable} ${arg_OUTPUTS} PARENT_SCOPE)
endfunction()

# house_program(NAME [DEPENDS our libraries] [LIBRARIES system libraries] [PRECOMPILED header] SOURCES files)
# builds a program into build/bin.
function(house_program name)
  cmake_parse_arguments(arg "" "PRECOMPILED" "DEPENDS;LIBRARIES;SOURCES" PRECOMPILED ${precompiled} ${ARGN})
  add_executable(${name} ${arg_SOURCES})
  target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR} ${CMAKE_BINARY_DIR}/generated)
  link_house_libraries(${name} PRIVATE ${arg_DEPENDS})
  target_link_libraries(${name} PRIVATE ${arg_LIBRARIES})
  use_precompiled(${name} ${arg_PRECOMPILED})
endfunction()

# house_tests(NAME [DEPENDS our libraries] [LIBRARIES system libraries]) makes one test program of this
# folder; `./test WORD` finds its tests by suite and name.
function(house_tests name)
  cmake_parse_arguments(arg "" "" "DEPENDS;LIBRARIES" ${ARGN})
  house_sources(sources)
  house_program(${name} SOURCES ${sources} DEPENDS ${arg_DEPENDS} LIBRARIES ${arg_LIBRARIES} GTest::gtest_main GTest::gmock
                PRECOMPILED ${precompiled_for_tests})
  set_target_properties(${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/tests)
  gtest_discover_tests(${name} DISCOVERY_MODE PRE_TEST WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} PROPERTIES TIMEOUT 300)
endfunction()

# house_bench(NAME [DEPENDS our libraries] [LIBRARIES system libraries]) makes one benchmark program of this folder.
function(house_bench name)
  cmake_parse_arguments(arg "" "" "DEPENDS;LIBRARIES" ${ARGN})
  house_sources(sources)
  house_program(${name} SOURCES ${sources} DEPENDS ${arg_DEPENDS} LIBRARIES ${arg_LIBRARIES} benchmark::benchmark_main)
  set_target_properties(${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bench)
endfunction()

# Adds these folders, in this order.
function(add_folders)
  foreach(folder IN LISTS ARGN)
    set(lists ${folder}/CMakeLists.txt)
    if(NOT EXISTS ${CMAKE_CURRENT_SOURCE_DIR}/${lists})
      file(GLOB lists CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_SOURCE_DIR} ${folder}/*/CMakeLists.txt)
    endif()
    foreach(list IN LISTS lists)
      get_filename_component(below ${list} DIRECTORY)
      add_subdirectory(${below})
    endforeach()
  endforeach()
endfunction()

# Adds every folder below this one that has a CMakeLists.txt, so that a new folder needs no list. A folder without one
# only groups those below it.
function(add_all_folders)
  file(GLOB lists CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_SOURCE_DIR} */CMakeLists.txt */*/CMakeLists.txt)
  list(REMOVE_ITEM lists program/CMakeLists.txt)
  if(EXISTS ${CMAKE_CURRENT_SOURCE_DIR}/program/CMakeLists.txt)
    list(APPEND lists program/CMakeLists.txt) # last, since a program may consist of all others
  endif()
  foreach(list IN LISTS lists)
    get_filename_component(folder ${list} DIRECTORY)
    get_filename_component(group ${folder} DIRECTORY)
    if(NOT group OR NOT EXISTS ${CMAKE_CURRENT_SOURCE_DIR}/${group}/CMakeLists.txt)
      add_subdirectory(${folder})
    endif()
  endforeach()
endfunction()
