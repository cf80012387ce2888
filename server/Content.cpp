/*
 * Turns a request's path into names of resources, and answers with the first of them that is
 * there. Requests for a file that an earlier answer still holds share its bytes, which are freed
 * with the last such answer. A path that fits no pattern gives no names, and so ends in the same
 * 404 as a missing file.
 */
#include "server/Content.h"

#include <algorithm>
#include <iomanip>
#include <sstream>

#include "server/Call.h"

namespace Server {
namespace {

// What stands between the two ends. It is one plain name, and so cannot lead out of a folder.
std::optional<std::string> NameBetween(std::string_view start, std::string_view path, std::string_view end) {
  // With <= at least one letter must stand between the ends, so "/balance/.json" names nothing.
  if (path.size() <= start.size() + end.size() || !path.starts_with(start) || !path.ends_with(end)) return {};
  const std::string_view name = path.substr(start.size(), path.size() - start.size() - end.size());
  constexpr std::size_t MostLetters = 200;
  if (name.size() > MostLetters ||
      std::ranges::any_of(name, [](char at) { return at == '/' || at == '\0'; })) {
    return {};
  }
  return std::string(name);
}

std::vector<std::string> ResourcesOf(std::string_view path) {
  if (NameBetween("/config/", path, "/Config.json")) return {"Config/LocalGameConfig.json"};
  if (NameBetween("/labels/", path, "/Labels.json")) return {"Config/Labels.json"};
  if (const auto key = NameBetween("/balance/", path, ".json")) {
    return {"Event-Balance/" + *key + ".json", "Event-Balance/" + *key + ".txt"};
  }
  // Without a slash rfind gives npos, at which substr would throw; the path's size makes the last
  // part empty instead.
  const std::size_t lastSlash = std::min(path.rfind('/'), path.size());
  // Of "/assets/AddressableAssets/7/a.pack" the version 7 is only checked, and the rest gives
  // "Packages/a.pack".
  if (NameBetween("/assets/AddressableAssets/", path.substr(0, lastSlash), "")) {
    const auto file = NameBetween("/", path.substr(lastSlash), "");
    if (file && !file->starts_with('.')) return {"Packages/" + *file};
  }
  const auto group = NameBetween("/Config.", path.substr(lastSlash), ".json");
  if (group && NameBetween("/config/", path.substr(0, lastSlash), ""))
    return {"Config/Groups/" + *group + ".json"};
  return {};
}

std::string HttpDate(std::chrono::sys_seconds time) {
  const std::time_t seconds = time.time_since_epoch().count();
  std::tm parts{};
  gmtime_r(&seconds, &parts);
  std::ostringstream text;
  // The names of days and months must be English, whatever the locale of the server.
  text.imbue(std::locale::classic());
  text << std::put_time(&parts, "%a, %d %b %Y %H:%M:%S GMT");
  return text.str();
}

}  // namespace

HttpAnswer Content::Serve(std::string_view path) {
  for (const std::string& name : ResourcesOf(path)) {
    if (!_resources.Has(name)) continue;
    // The date first: a file that changes meanwhile is then fetched again rather than never.
    const std::chrono::sys_seconds modified = _resources.ModifiedTime(name);
    // Held while the file is read, so that a second request waits and shares the bytes instead of
    // reading them again.
    const std::lock_guard lock(_mutex);
    Served& served = _served[name];
    auto bytes = served.Bytes.lock();
    if (!bytes || served.Modified != modified) {
      bytes = std::make_shared<const std::string>(_resources.Read(name));
      served = {modified, bytes};
    }
    const char* type = name.ends_with(".pack") ? "application/octet-stream" : "application/json";
    return {{.Status = 200, .ContentType = type, .LastModified = HttpDate(modified)}, std::move(bytes)};
  }
  throw Refusal(404, "there is no such file");
}

}  // namespace Server
