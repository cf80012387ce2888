/*
 * Turns the balance files an event may play with into Balance records for the rules to read. Each
 * file's text goes through Read, which fills the typed settings and also notes which keys the text
 * holds, since the settings alone can't tell an absent list from an empty one. A missing file or a
 * parse error is reported and costs only that file.
 */
#include "game/Setting/Check/Balance.h"

#include "engine/Records/Json.h"
#include "engine/Records/JsonValue.h"
#include "game/Util/Strings.h"

namespace Tovra::Check {
namespace {

void Read(Balance& balance, std::string_view text) {
  Engine::Json::Read(text, balance.File,
                     [&](std::string_view path) { balance.UnknownKeys.emplace_back(path); });
  for (const auto& [key, value] :
       Engine::Json::Parse<Engine::OrderedMap<std::string, Engine::JsonValue>>(text)) {
    // A key whose value is null counts as absent. Keys are stored in lower case, and Has lowers
    // its argument to match.
    if (value.kind != Engine::JsonValue::Kind::Null) balance.PresentKeys.insert(Strings::ToLower(key));
  }
}

}  // namespace

std::vector<Balance> Balance::OfEvent(const Place& root, const Row<EventSetting>& event,
                                      const BalanceFiles& files) {
  std::vector<Balance> balances;
  const auto add = [&](const Place& place, const std::string& key) {
    const std::optional<std::string> text = files(key);
    if (!text) return place.Report("Could not find balance setting " + key + " for event " + event->Key);
    Balance balance{root[key], event->Key, key, {}, event->ManagerVisualKey};
    try {
      // Only a fully read record joins the list; when Read throws, the record has not been moved
      // from and can still report under its own path.
      Read(balance, *text);
      balances.push_back(std::move(balance));
    } catch (const Engine::Json::Error& error) {
      balance.Report(error.what());
    }
  };
  add(event["l"], event->BalanceKeyDefault);
  if (!event->BalanceKeyAlt.empty()) add(event["bka"], event->BalanceKeyAlt);
  return balances;
}

bool Balance::Has(std::string_view key) const { return PresentKeys.contains(Strings::ToLower(key)); }

}  // namespace Tovra::Check
