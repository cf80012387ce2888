/*
 * Writes lines to the error stream or to the sink that replaces it, after handing errors to a
 * second sink.
 */
#include "engine/Core/Log.h"

#include <cstdio>
#include <mutex>

namespace Engine::Log {
namespace {

std::mutex logMutex;
Sink redirection;
Sink errorCopy;

const char* Prefix(Level level) {
  if (level == Level::Error) return "error: ";
  return level == Level::Warning ? "warning: " : "";
}

}  // namespace

void Write(Level level, std::string_view message) {
  // Stays locked while the sinks run. The mutex is not recursive, so a sink may neither log nor
  // set sinks.
  const std::lock_guard lock(logMutex);
  if (level == Level::Error && errorCopy) errorCopy(level, message);
  if (redirection) return redirection(level, message);
  // The length goes along because a view need not end in a null character.
  std::fprintf(stderr, "%s%.*s\n", Prefix(level), static_cast<int>(message.size()), message.data());
}

void Redirect(Sink sink) {
  const std::lock_guard lock(logMutex);
  redirection = std::move(sink);
}

void CopyErrorsTo(Sink sink) {
  const std::lock_guard lock(logMutex);
  errorCopy = std::move(sink);
}

}  // namespace Engine::Log
