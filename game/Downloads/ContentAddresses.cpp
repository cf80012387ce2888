/*
 * Puts together the addresses of the content server's documents and art packages. The
 * configuration and the labels go through OfThisVersion, which names the build's version and
 * platform in the path; balances and packages do without it. The JSON documents end in a random
 * query, while a package has the assets' version in its path. Names handed in by callers are
 * escaped before they are joined on.
 */
#include "game/Downloads/ContentAddresses.h"

#include "engine/Core/Codecs.h"
#include "engine/Core/NumberText.h"
#include "engine/Core/ParseNumber.h"
#include "engine/Core/Random.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Managers/Documents/GameConfigLoadManager.h"
#include "game/Online/ServerSettings.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/Util/Strings.h"

namespace Tovra::ContentAddresses {
namespace {

// Groups and keys come from outside, and must stay one name within their folder.
std::string Escaped(std::string_view name) {
  constexpr std::string_view Plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
  std::string escaped;
  for (const char& letter : name) {
    const bool isPlain = Plain.find(letter) != std::string_view::npos;
    // Works byte by byte: a slash becomes a percent sign and its hexadecimal digits, so it cannot
    // open another folder.
    escaped += isPlain ? std::string(1, letter) : '%' + Engine::Codecs::ToHexadecimal({&letter, 1});
  }
  return escaped;
}

// Version 2.5 has its files in "205.android".
std::string OfThisVersion(const std::string& server, const std::string& name) {
  const Version version = BuildInfoManager::version();
  // The zero keeps versions apart: 2.12 gives "212" and 21.2 gives "2102", where both would be
  // "212" without it.
  const std::string address = server + '/' + std::to_string(version.Major) + (version.Minor < 10 ? "0" : "") +
                              std::to_string(version.Minor) + '.' +
                              Strings::ToLower(BuildInfoManager::Platform()) + '/' + name;
  Quelmar::Dev::Log("Loading config from url: " + address);
  return address;
}

std::string Ending() { return ".json?salt=" + Engine::FloatText(Engine::Random::Range(0.0f, 1.0f)); }

// Until the configuration has been checked, a stored document may be older than this build's.
std::string AssetVersion() {
  const std::string_view current = CommonServices::defaultSettings().AddressablesVersion();
  const auto number = Engine::ParseNumber<int>(current);
  // A version that is no number cannot be compared, so it is used as it stands.
  if (!number || GameConfigLoadManager::HasDownloadedConfig()) return std::string(current);
  const auto builtIn = GameConfigData::ConfigDataFromBuild();
  const std::string_view shipped =
      builtIn->Settings.Defaults ? builtIn->Settings.Defaults->AddressablesVersion() : "";
  // An empty optional is less than any number, so an unreadable shipped version loses. With 40
  // stored and 42 shipped, 42 is used.
  return std::string(Engine::ParseNumber<int>(shipped) > number ? shipped : current);
}

}  // namespace

std::string Config(std::string_view group) {
  // The empty group gives "Config.json", a group "b" gives "Config.b.json".
  return OfThisVersion(ServerSettings::ConfigUrl(), "Config") + (group.empty() ? "" : '.' + Escaped(group)) +
         Ending();
}

std::string Labels() { return OfThisVersion(ServerSettings::LabelsUrl(), "Labels") + Ending(); }

std::string Balance(std::string_view balanceKey) {
  return ServerSettings::BalanceUrl() + '/' + Escaped(balanceKey) + Ending();
}

std::string Asset(std::string_view fileName) {
  // An empty version would leave an empty folder name in the path, so "0" takes its place.
  const std::string version = AssetVersion();
  return ServerSettings::AssetsUrl() + "/AddressableAssets/" + Escaped(version.empty() ? "0" : version) +
         '/' + Escaped(fileName);
}

}  // namespace Tovra::ContentAddresses
