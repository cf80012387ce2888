#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Storage/TemporaryFolder.h"
#include "server/Scripted/ScriptedServer.h"
#include "tools/lab/Visit/Deeds.h"

namespace Tools::Lab {

class Phone;

// Two servers on which people meet: that of somebody who means it badly, and a club's.
class Neighbourhood {
 public:
  static constexpr std::string_view Host = "http://host.example";
  static constexpr std::string_view Club = "http://club.example";

  Neighbourhood();

  std::string CodeAtClub() const;
  void SendGift(const std::string& player);
  void ExpectHostKnowsNot(const std::string& text) const;
  // By which the club is reached, too.
  void AddClubsAddress(const std::string& address) { _clubsAddresses.push_back(address); }
  // From then on the club's server knows where it listens.
  void StartClubAnewAt(const std::string& address) { _club.ListenAt(address); }
  // The host answers nobody any more, or does so again.
  void SilenceHost(bool isSilent);

  Engine::TemporaryFolder HomeFolder;
  Server::ScriptedServer Home{HomeFolder.Path()};
  const Deed* deed = nullptr;

 private:
  // Whoever has his id tries to be first where he has not been yet.
  void PoseAs(const std::string& player);

  Engine::TemporaryFolder _hostFolder, _clubFolder;
  Server::ScriptedServer _host{_hostFolder.Path()};
  Server::ScriptedServer _club{_clubFolder.Path()};
  std::vector<std::string> _clubsAddresses{std::string(Club)};
  std::string _toldHost, _posedAs;
};

// The guest is on the way there when it returns.
void AcceptInvitation(Phone& guest, std::string_view server, const std::string& code);

}  // namespace Tools::Lab
