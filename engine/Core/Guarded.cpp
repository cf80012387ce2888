/*
 * Logs the exception being handled under the name of a place.
 */
#include "engine/Core/Guarded.h"

#include <exception>
#include <string>

#include "engine/Core/Log.h"

namespace Engine {

void ReportFailure(std::string_view place) {
  std::string reason = "an unknown failure";
  try {
    // Raises it again to learn its type; outside a catch block this would end the program.
    throw;
  } catch (const std::exception& failure) {
    reason = failure.what();
  } catch (...) {
  }
  Log::Write(Log::Level::Error, std::string(place) + ": " + reason);
}

}  // namespace Engine
