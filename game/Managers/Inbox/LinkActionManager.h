#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Routines/Routine.h"
#include "game/Core/BaseGameManager.h"
#include "game/Managers/Inbox/BaseLinkAction.h"

namespace Tovra {

// One action that waits for its turn.
struct PendingLinkProcess {
  std::string Url;
  std::string Source;
  const BaseLinkAction* Processor = nullptr;
  // All that one link selects share them.
  std::shared_ptr<const LinkParams> UrlParams;
};

// Carries out links: short texts whose parameters name an action. What waits is kept with the saved game, and
// leaves it together with what it has brought, so that whoever is killed in between gets everything once.
class LinkActionManager final : public BaseGameManager<LinkActionManager> {
 public:
  // The player's inbox on the server, rewards of the web shop, and what was opened outside the game.
  static constexpr std::string_view Notif = "notif";
  static constexpr std::string_view WebShop = "webshop";
  static constexpr std::string_view DynamicLink = "DynamicLink";
  // One of them can hold a whole saved game.
  static constexpr std::size_t MostLinkBytes = 512 << 10;

  // Each link runs one action at most, and each text once while the game runs, but for those that the player
  // opens. One that cannot be read is reported and dropped. The caller saves.
  void ProcessUrl(std::string_view url, std::string_view source);
  // Whoever sends more waits: a hundred are in the saved game at most, and a megabyte.
  static bool HasRoom();
  // Saves, and ends once that is on the disk, so that whoever has handed links over may forget them.
  static Engine::Routine<> Keep();

  void OnBootupStarted() override;
  // What an earlier run has left.
  void OnBootupCompleted() override;
  void Step() override;

 private:
  // False where it selects nothing.
  bool Queue(const std::string& url, const std::string& source);
  bool Queue(const std::string& url, const std::string& source, LinkParams params);
  bool HasProcessed(const std::string& url) const;
  bool MayInterrupt() const;

  std::vector<std::unique_ptr<BaseLinkAction>> _actionProcessors;
  // The oldest first.
  std::vector<PendingLinkProcess> _pendingLinkActions;
  std::vector<std::string> _processedLinks;
  // Until then he has been interrupted often enough, if he had been as seldom as each is allowed.
  double _interruptedUntil = 0;
};

}  // namespace Tovra
