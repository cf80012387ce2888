set(STANDARD_HEADERS
    <algorithm> <array> <chrono> <cmath> <cstdint> <filesystem> <functional> <memory> <optional> <span>
    <stdexcept> <string> <string_view> <unordered_map> <utility> <vector>)
# What nearly every source file above the engine includes.
set(COMPONENT_HEADERS ${PROJECT_SOURCE_DIR}/engine/Scene/Registration.h ${PROJECT_SOURCE_DIR}/engine/Core/Event.h)

# All sources below the current folder but a program's Main.cpp, so that a new file needs no build change.
function(tovra_sources result)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS *.cpp)
  list(FILTER sources EXCLUDE REGEX "/Main\\.cpp$")
  set(${result} ${sources} PARENT_SCOPE)
endfunction()

# The current folder as a layer above the layers it USES. An object library, because classes register
# themselves and a static library would drop them.
function(tovra_layer name)
  cmake_parse_arguments(PARSE_ARGV 1 layer "" "" "USES;LIBRARIES")
  tovra_sources(sources)
  add_library(${name} INTERFACE)
  target_include_directories(${name} INTERFACE ${PROJECT_SOURCE_DIR})
  target_link_libraries(${name} INTERFACE ${layer_USES})
  if(sources)
    add_library(${name}_objects OBJECT ${sources})
    target_include_directories(${name}_objects PRIVATE ${PROJECT_SOURCE_DIR})
    target_link_libraries(${name}_objects PRIVATE ${layer_LIBRARIES})
    target_precompile_headers(${name}_objects PRIVATE ${STANDARD_HEADERS})
    # An object library hands its objects to direct users only; this hands them to every program above it.
    target_sources(${name} INTERFACE $<TARGET_OBJECTS:${name}_objects>)
    target_link_libraries(${name} INTERFACE ${name}_objects)
  endif()
endfunction()

# The current folder's Main.cpp as a program.
function(tovra_program name layer)
  add_executable(${name} Main.cpp)
  target_link_libraries(${name} PRIVATE ${layer})
endfunction()
