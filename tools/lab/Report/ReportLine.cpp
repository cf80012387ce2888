/*
 * Turns the log that a game writes about its reports back into records. ReadReports splits the
 * files into lines and parses each through Fields, and Text and Number then look up single
 * parameters.
 */
#include "tools/lab/Report/ReportLine.h"

#include "engine/Core/ParseNumber.h"
#include "engine/Records/Json.h"
#include "engine/Storage/Files.h"
#include "game/Core/ServiceLog.h"
#include "game/Util/Strings.h"

namespace Tools::Lab {

void ReportLine::Fields(Engine::FieldList& f) {
  f("time", Time);
  f("service", Service);
  f("name", Name);
  f("parameters", Parameters);
}

std::string ReportLine::Text(std::string_view key) const {
  const Engine::JsonValue* value = Parameters.Find(key);
  return value ? value->Text : "";
}

// Text that is no number gives 0 too, so a real 0 cannot be told from a missing one.
double ReportLine::Number(std::string_view key) const {
  return Engine::ParseNumber<double>(Text(key)).value_or(0);
}

std::vector<ReportLine> ReadReports(const std::filesystem::path& folder) {
  // A log still at work may hold back its latest lines, so they are awaited before reading.
  if (Tovra::ServiceLog::Exists()) Tovra::ServiceLog::Current().WaitUntilWritten();
  std::vector<ReportLine> reports;
  const std::filesystem::path path = folder / Tovra::ServiceLog::FileName;
  for (const std::filesystem::path& file : {std::filesystem::path(path.string() + ".old"), path}) {
    if (!exists(file)) continue;
    const std::string text = Engine::Files::Read(file);
    for (const std::string_view line : Tovra::Strings::Split(text, '\n')) {
      try {
        reports.push_back(Engine::Json::Parse<ReportLine>(line));
      } catch (const Engine::Json::Error&) {
        // Half a line is all that a killed game or a full disk leaves of one.
      }
    }
  }
  return reports;
}

}  // namespace Tools::Lab
