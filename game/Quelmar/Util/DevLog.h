#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/Core/Log.h"
#include "engine/Core/NumberText.h"

// The game's one way to log. With rich, a message gets the prefix of AddMetadata; the compiler fills in
// the caller's name and file.
namespace Quelmar::Dev {

// Where these are false the calls do nothing, but their arguments are still computed: leave the joining of
// a message to LogFormat, or put the call under "if constexpr".
#if defined(DEV_BUILD) || defined(DEV_LOG)
inline constexpr bool HasDevelopmentLog = true;
#else
inline constexpr bool HasDevelopmentLog = false;
#endif
#ifdef BOT_BUILD
inline constexpr bool HasBotLog = true;
#else
inline constexpr bool HasBotLog = false;
#endif

namespace Detail {

using Level = Engine::Log::Level;

void Write(Level level, std::string_view message, bool rich, const char* callerName,
           const char* sourceFilePath);
void WriteFormatted(std::string_view format, const std::vector<std::string>& arguments);

template <class Value>
std::string ToText(const Value& value) {
  if constexpr (std::is_same_v<Value, bool>) {
    return value ? "True" : "False";
  } else if constexpr (std::is_integral_v<Value>) {
    return std::to_string(value);
  } else if constexpr (std::is_floating_point_v<Value>) {
    return Engine::ShortestText(value);
  } else {
    return std::string(value);
  }
}

}  // namespace Detail

// "[2024-03-05 14:03:07.250][GameStateSaveManager::SaveLocal] message", in UTC.
std::string AddMetadata(std::string_view message, const char* callerName = __builtin_FUNCTION(),
                        const char* sourceFilePath = __builtin_FILE());

// Reports a problem, in every build. The error file keeps it.
void LogError(std::string_view message, bool rich = false, const char* callerName = __builtin_FUNCTION(),
              const char* sourceFilePath = __builtin_FILE());

// Reports the error, and then the same as a failure that the game survived, with the place where it arose.
void LogCrashReportException(std::string_view message, const char* callerName = __builtin_FUNCTION(),
                             const char* sourceFilePath = __builtin_FILE());

inline void Log(std::string_view message, bool rich = false, const char* callerName = __builtin_FUNCTION(),
                const char* sourceFilePath = __builtin_FILE()) {
  if (HasDevelopmentLog) Detail::Write(Detail::Level::Information, message, rich, callerName, sourceFilePath);
}

inline void LogWarning(std::string_view message, bool rich = false,
                       const char* callerName = __builtin_FUNCTION(),
                       const char* sourceFilePath = __builtin_FILE()) {
  if (HasDevelopmentLog) Detail::Write(Detail::Level::Warning, message, rich, callerName, sourceFilePath);
}

// LogFormat("{0} of {1}", done, total)
template <class... Arguments>
void LogFormat(std::string_view format, const Arguments&... arguments) {
  if (HasDevelopmentLog) Detail::WriteFormatted(format, {Detail::ToText(arguments)...});
}

inline void BotLog(std::string_view logName, std::string_view log) {
  if (HasBotLog) Detail::WriteFormatted("[BOT_LOG:{0}] {1}", {std::string(logName), std::string(log)});
}

inline void BotTestLog(std::string_view testName, bool hasPassed) {
  if (HasBotLog) BotLog(Detail::ToText(hasPassed), testName);
}

inline void BotLogEndOfTestsReached() {
  if (HasBotLog) Engine::Log::Write(Detail::Level::Information, "[BOT_LOG_EOT]");
}

}  // namespace Quelmar::Dev
