/*
 * Hands messages to the engine's log, plain or with a prefix that tells the time and the place of
 * the call. For the development and bot logs, the header has already decided whether the build
 * wants them; whatever arrives here is written.
 */
#include "game/Quelmar/Util/DevLog.h"

#include <filesystem>

#include "engine/Platform/LogTime.h"
#include "game/Util/Strings.h"

namespace Quelmar::Dev {
namespace {

std::string Place(const char* callerName, const char* sourceFilePath) {
  // "game/Saving/BackupFile.cpp" and "Write" give "BackupFile::Write".
  return std::filesystem::path(sourceFilePath).stem().string() + "::" + callerName;
}

}  // namespace

void Detail::Write(Level level, std::string_view message, bool rich, const char* callerName,
                   const char* sourceFilePath) {
  if (rich) return Engine::Log::Write(level, AddMetadata(message, callerName, sourceFilePath));
  Engine::Log::Write(level, message);
}

void Detail::WriteFormatted(std::string_view format, const std::vector<std::string>& arguments) {
  Engine::Log::Write(Level::Information, Tovra::Strings::Format(format, arguments));
}

std::string AddMetadata(std::string_view message, const char* callerName, const char* sourceFilePath) {
  return "[" + Engine::TimestampText(Engine::LogTime()) + "][" + Place(callerName, sourceFilePath) + "] " +
         std::string(message);
}

void LogError(std::string_view message, bool rich, const char* callerName, const char* sourceFilePath) {
  Detail::Write(Detail::Level::Error, message, rich, callerName, sourceFilePath);
}

void LogCrashReportException(std::string_view message, const char* callerName, const char* sourceFilePath) {
  // LogError's default place would be this function. Without rich it is left out, and the next
  // line puts the real caller into the text.
  LogError(message);
  LogError("Non-fatal exception in " + Place(callerName, sourceFilePath) + ": " + std::string(message));
}

}  // namespace Quelmar::Dev
