set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_CXX_SCAN_FOR_MODULES OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)

# Programs find their resources beside themselves.
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR}/bin)

# Newer compilers know new warnings, which must keep nobody from playing.
if(CMAKE_CXX_COMPILER_VERSION VERSION_LESS 13)
  set(strictness -Werror)
endif()
add_compile_options(-Wall -Wextra -Wpedantic -Wshadow -Wnon-virtual-dtor -Wno-missing-field-initializers ${strictness})

# Developers' builds also have their panels.
if(CMAKE_CXX_FLAGS MATCHES "-DDEV_BUILD")
  set(IS_FOR_DEVELOPERS ON)
endif()

# A fused multiply-add rounds differently, and a price must be the same on every device.
add_compile_options(-ffp-contract=off)

if(CMAKE_CXX_COMPILER_ID STREQUAL "GNU" AND CMAKE_CXX_COMPILER_VERSION VERSION_LESS 13)
  # g++ 12 sees overlapping copies in plain string concatenation.
  add_compile_options(-Wno-restrict)
  # With the sanitizers on, it warns falsely from within <regex>.
  if(CMAKE_CXX_FLAGS MATCHES "-fsanitize")
    add_compile_options(-Wno-maybe-uninitialized)
  endif()
endif()

option(TOVRA_ONLY_CHECK "Read the sources and write no objects" OFF)
if(TOVRA_ONLY_CHECK)
  add_compile_options(-fsyntax-only)
endif()

find_program(CCACHE ccache)
if(CCACHE AND NOT TOVRA_ONLY_CHECK)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${PROJECT_SOURCE_DIR}/tools/scripts/cached-compile)
endif()

# Debuggers find the sources when they start at the project's root. No path of this folder goes into the
# objects, so that other folders may share them through the cache.
add_compile_options(-ffile-prefix-map=${PROJECT_SOURCE_DIR}=.)

include(CheckLinkerFlag)
check_linker_flag(CXX -fuse-ld=mold HAS_MOLD)
if(HAS_MOLD)
  add_link_options(-fuse-ld=mold)
endif()
