#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/Core/Sole.h"

namespace Tovra {

// Where the servers are and how to sign for them: what the local config names, or else the game's own server.
class ServerSettings : public Engine::Sole<ServerSettings> {
 public:
  // Gives the address of the game's own server, which it may have to start. It is called only when an address
  // is not configured, and not again once it has given one.
  using OwnServer = std::function<std::string()>;

  explicit ServerSettings(OwnServer ownServer) : _ownServer(std::move(ownServer)) {}

  // None ends in a slash. Without any server they are addresses that no request gets through to.
  static std::string ApiUrl() { return Address("apiUrl", "/api"); }
  static std::string ConfigUrl() { return Address("configUrl", "/config"); }
  static std::string BalanceUrl() { return Address("balanceUrl", "/balance"); }
  static std::string LabelsUrl() { return Address("labelsUrl", "/labels"); }
  static std::string AssetsUrl() { return Address("assetsUrl", "/assets"); }
  static std::string SigningSalt();
  // Of every server that has no other.
  static std::string BuiltInSalt();
  // Others play there, too: the game's own server is for this machine alone.
  static bool MeetsOthers();
  // The address below which that server's parts lie; empty without one.
  static std::string MeetingPlace();
  // Why the game's own server could not start; empty for one that runs or that nobody has needed.
  static std::string OwnServersFailure() { return Exists() ? Current()._failure : ""; }
  // One that could not start is started anew when it is next needed.
  static void TryOwnServerAgain();

  // The lines of a local config with that server in place of theirs. Without an address it is what all
  // players of this machine have.
  static std::string LinesFor(const std::string& address, std::string_view lines);
  // The server to which a local config leads in all its parts; empty where it does not.
  static std::string AddressIn(std::string_view lines);

 private:
  static std::string Address(std::string_view key, std::string_view ownFolder);

  void StartOwnServer();

  OwnServer _ownServer;
  std::string _ownAddress;
  std::string _failure;
  std::optional<std::string> _builtInSalt;
};

}  // namespace Tovra
