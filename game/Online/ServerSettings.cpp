/*
 * Finds the address of each server part: first in the local config, else from the game's own
 * server, which is started on the first such question. Its address and the reason of a failed
 * start are kept in the sole ServerSettings object. LinesFor writes the config lines that lead to
 * a server, and AddressIn reads them back.
 */
#include "game/Online/ServerSettings.h"

#include <algorithm>

#include "engine/Application/Application.h"
#include "engine/Core/Guarded.h"
#include "engine/Network/Signing/SignedEnvelope.h"
#include "game/LocalConfig.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

constexpr std::string_view Parts[] = {"api", "config", "balance", "labels", "assets"};

std::string LineOf(std::string_view part, std::string_view address) {
  return std::string(part).append("Url=").append(address).append("/").append(part);
}

std::string Configured(std::string_view key) {
  return LocalConfig::Instance() ? LocalConfig::Instance()->GetString(key, "") : "";
}

}  // namespace

std::string ServerSettings::SigningSalt() {
  std::string salt = Configured("signingSalt");
  return salt.empty() ? BuiltInSalt() : salt;
}

std::string ServerSettings::BuiltInSalt() {
  if (!Exists()) return "";
  std::optional<std::string>& salt = Current()._builtInSalt;
  // Read once and then kept, even if it turns out empty.
  if (!salt) salt = Engine::SignedEnvelope::ReadSalt(Engine::Application::Current().resources());
  return *salt;
}

bool ServerSettings::MeetsOthers() { return !Configured("apiUrl").empty(); }

std::string ServerSettings::MeetingPlace() {
  std::string address = Configured("apiUrl");
  constexpr std::string_view Api = "/api";
  address.erase(address.find_last_not_of('/') + 1);
  if (address.ends_with(Api)) address.erase(address.size() - Api.size());
  return address;
}

void ServerSettings::TryOwnServerAgain() {
  if (Exists()) Current()._failure.clear();
}

std::string ServerSettings::LinesFor(const std::string& address, std::string_view lines) {
  std::string result;
  for (const std::string_view line : Strings::Split(lines, '\n')) {
    // The salt is that server's, too.
    const bool isOfAServer =
        line.starts_with("signingSalt=") || std::ranges::any_of(Parts, [line](std::string_view part) {
          return line.starts_with(std::string(part) + "Url=");
        });
    if (!isOfAServer && !line.empty()) result.append(line) += '\n';
  }
  if (!address.empty()) {
    for (const std::string_view part : Parts) result.append(LineOf(part, address)) += '\n';
  }
  return result;
}

std::string ServerSettings::AddressIn(std::string_view lines) {
  const std::vector<std::string_view> all = Strings::Split(lines, '\n');
  const std::string_view start = "apiUrl=";
  const auto api = std::ranges::find_if(all, [start](auto line) { return line.starts_with(start); });
  if (api == all.end() || !api->ends_with("/api")) return "";
  const std::string address(api->substr(start.size(), api->size() - LineOf("api", "").size()));
  // Every part needs its exact line, so a config with one part elsewhere, or with a slash after
  // it, leads to no single server.
  const bool isWhole = std::ranges::all_of(
      Parts, [&](std::string_view part) { return std::ranges::count(all, LineOf(part, address)) > 0; });
  return isWhole ? address : "";
}

std::string ServerSettings::Address(std::string_view key, std::string_view ownFolder) {
  if (std::string address = Configured(key); !address.empty() || !Exists()) {
    return address.erase(address.find_last_not_of('/') + 1);
  }
  ServerSettings& settings = Current();
  // A failure that left its reason is not tried again at each request, only after
  // TryOwnServerAgain has cleared it.
  if (settings._ownAddress.empty() && settings._failure.empty()) settings.StartOwnServer();
  return settings._ownAddress.empty() ? "" : settings._ownAddress + std::string(ownFolder);
}

void ServerSettings::StartOwnServer() {
  if (!_ownServer) return;
  Engine::Guarded("the game's own server", [this] {
    try {
      _ownAddress = _ownServer();
    } catch (const std::exception& failure) {
      // Kept for OwnServersFailure before the exception goes on to Guarded.
      _failure = failure.what();
      throw;
    }
  });
}

}  // namespace Tovra
