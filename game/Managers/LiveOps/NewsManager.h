#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// The news page, which opens in the player's own browser, and what pages ask of the game.
class NewsManager final : public BaseGameManager<NewsManager> {
 public:
  // Leads to the screen that a page has named. Any other message changes nothing.
  static void OnPageMessage(std::string_view message);

  static bool HasNews();
  void ShowNews() const;
  static std::string NewsUrl();
  static std::string NewsUpdatedUrl() { return NewsUrl() + ".updated"; }
  static const std::string& LastNewsVersionSeen();
  static void SetLastNewsVersionSeen(std::string version);
  // When the page was last changed; empty before the first check.
  const std::string& LatestNewsVersion() const { return _latestNewsVersion; }

  // The page has changed since the player opened it.
  bool HasUnseenNews() const;

  // Asks the page's server, unless that is going on.
  void CheckForNews();
  // Does so whenever the configured time has passed.
  Engine::Routine<> CheckNewsInterval();

 private:
  bool _isCheckingForNews = false;
  std::string _latestNewsVersion;
};

}  // namespace Tovra
