#include "game/UI/Popup/Tournament/TournamentLeaderboardRowUI.h"

#include <algorithm>
#include <iterator>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Setting/Features/AvatarSetting.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TournamentLeaderboardRowUI> RegisteredLeaderboardRow;

constexpr std::size_t LongestName = 20;
constexpr std::size_t ShortestName = 8;
// The share of its size to which a name may shrink before it loses letters.
constexpr float SmallestName = 0.75f;
constexpr double FirstShortScore = 1e6;
// Gold, silver and bronze.
constexpr Engine::Color Medals[] = {Engine::Color::FromRgb(0xffc23c), Engine::Color::FromRgb(0xc3d3de),
                                    Engine::Color::FromRgb(0xe3a06a)};
constexpr Engine::Color Others = Engine::Color::FromRgb(0xffffff);
constexpr Engine::Color Own = Engine::Color::FromRgb(0xffe39a);

}  // namespace

bool TournamentLeaderboardRowUI::IsCurrentPlayer() const {
  return Row && gameState() && Row->PlayerId == gameState()->Account->PlayerID();
}

void TournamentLeaderboardRowUI::AssignCashSprite(const Engine::Sprite* icon) {
  if (icon) _scoreIcon->SetSprite(icon);
}

void TournamentLeaderboardRowUI::Refresh() {
  if (!Row) return;
  const bool hasMedal = Row->Rank >= 1 && Row->Rank <= std::ssize(Medals);
  _medal->Object().SetActive(hasMedal);
  if (hasMedal) _medal->SetColor(Medals[Row->Rank - 1]);
  _rankLabel->SetText(Row->Rank > 0 ? std::to_string(Row->Rank) : "-");
  _avatar->SetSprite(AvatarSetting::PictureOf(Row->Avatar));
  const std::string name = Strings::Shorten(Row->Nickname, LongestName);
  _nameLabel->SetText(!name.empty()       ? name
                      : IsCurrentPlayer() ? Language::Lookup("leaderboard-you", "You")
                                          : Language::Lookup("leaderboard-nameless", "A grower"));
  _scoreLabel->SetText(NumberFormat::LetterSuffix(std::max(Row->Score, 0.0), 1, true, FirstShortScore));
  _plate->SetColor(IsCurrentPlayer() ? Own : Others);
  if (!name.empty()) ShortenWideName();
}

// Somebody is always called "WWWWWWWW", so the letters' width counts as well as their number.
void TournamentLeaderboardRowUI::ShortenWideName() {
  const float room = _nameLabel->transform().Size().X / SmallestName;
  for (std::size_t letters = LongestName; letters > ShortestName && _nameLabel->PreferredSize(0).X > room;)
    _nameLabel->SetText(Strings::Shorten(Row->Nickname, --letters));
}

void TournamentLeaderboardRowUI::Fields(Engine::FieldList& f) {
  f("plate", _plate);
  f("medal", _medal);
  f("avatar", _avatar);
  f("scoreIcon", _scoreIcon);
  f("rankLabel", _rankLabel);
  f("nameLabel", _nameLabel);
  f("scoreLabel", _scoreLabel);
}

}  // namespace Tovra
