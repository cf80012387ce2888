#pragma once

#include <filesystem>
#include <functional>
#include <initializer_list>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <utility>

#include "engine/Core/Sole.h"
#include "engine/Core/Timestamp.h"
#include "engine/Storage/LineFile.h"
#include "game/Core/AnalyticsParameters.h"

namespace Tovra {

// Those whom the game tells what happens in it.
enum class OutsideService {
  ProductAnalytics,
  EngineAnalytics,
  AppAnalytics,
  Attribution,
  CrashReports,
  Segmentation,
  ConversionValues
};

// Where all that the game tells outside services ends: a file beside the saves, with a JSON object a line:
//   {"time":1766880000,"service":"attribution","name":"tutorial_end","parameters":{"token":"abc123"}}
// It is never told a name, a secret or a saved game, and cuts long texts short. Main thread only; without a
// log nothing is written.
class ServiceLog : public Engine::Sole<ServiceLog> {
 public:
  static constexpr std::string_view FileName = "Reports.jsonl";
  static constexpr std::size_t UsualLimit = 8 << 20;

  // Nothing while it is not known yet whether the player consents: his lines then wait for the answer.
  using Consent = std::function<std::optional<bool>()>;

  ServiceLog(std::filesystem::path path, Consent consent, std::function<Engine::Timestamp()> clock,
             std::size_t limitInBytes = UsualLimit);

  // Whether it is worth a caller's time to put a report together.
  static bool IsWanted() { return Exists() && Current().AskConsent() != false; }

  // No call waits for the disk.
  static void Write(OutsideService service, std::string_view name,
                    std::span<const AnalyticsParameter> parameters);
  static void Write(OutsideService service, std::string_view name,
                    std::initializer_list<AnalyticsParameter> parameters = {}) {
    Write(service, name, std::span(parameters.begin(), parameters.size()));
  }
  // With parameters that are a JSON object already.
  static void WriteJson(OutsideService service, std::string_view name, std::string_view parameters);

  // In place of what the text holds.
  static void WriteObject(std::string& json, std::span<const AnalyticsParameter> parameters);

  // For whoever sends the lines on: from now on, and as many as fit into some hundred kilobytes.
  void KeepUnsent() { _keepsUnsent = true; }
  std::string TakeUnsent() { return std::exchange(_unsent, {}); }

  void WaitUntilWritten() { _file.WaitUntilWritten(); }

 private:
  std::optional<bool> AskConsent();
  void Add(OutsideService service, std::string_view name, std::string_view parameters);
  void Keep(std::string_view lines);

  Consent _consent;
  std::function<Engine::Timestamp()> _clock;
  // Their memory is used again.
  std::string _parameters;
  std::string _line;
  std::string _undecided;
  std::string _unsent;
  bool _keepsUnsent = false;
  Engine::LineFile _file;
};

}  // namespace Tovra
