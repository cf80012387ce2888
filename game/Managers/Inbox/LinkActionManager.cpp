/*
 * Turns links into waiting actions and runs them when their time has come. ProcessUrl parses a
 * link, queues an entry for each action that it selects and that its source may use, and keeps the
 * link in the saved inbox. Step looks through the entries on every tenth frame, runs those that
 * are ready and saves. When the boot ends, links and coupons from the inbox are queued again.
 * Entries of one link share its text, which is also how a link is known as processed.
 */
#include "game/Managers/Inbox/LinkActionManager.h"

#include <algorithm>
#include <stdexcept>

#include "engine/Core/Clock.h"
#include "engine/Core/Guarded.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/Inbox/LinkActions.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/State/GameState.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/Util/QueryStringParser.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<LinkActionManager> RegisteredLinkActionManager;

constexpr int FramesBetweenChecks = 10;
// Of what others send. Whoever comes back after months finds as much at once, and then has time to play.
constexpr double ScreensAtOnce = 20;
constexpr double SecondsBetweenScreens = 300;

// A source that is none of the three known ones can run nothing.
bool MayRun(const BaseLinkAction& action, std::string_view source) {
  if (source == LinkActionManager::DynamicLink) return action.SupportDynamicLinkSource();
  return source == LinkActionManager::Notif || source == LinkActionManager::WebShop;
}

void Forget(const std::string& url) {
  const auto& game = BaseNonComponent::gameState();
  // Drops each entry with this text, so a link that was kept twice is gone at once, and empty
  // entries go with it.
  if (game)
    std::erase_if(game->Account->Inbox->Links, [&](const auto& link) { return !link || link->Url == url; });
}

}  // namespace

void LinkActionManager::ProcessUrl(std::string_view url, std::string_view source) {
  const std::string link(url);
  // The player has opened it once more, as after a call that met a dead line.
  if (source == DynamicLink) std::erase(_processedLinks, link);
  // Queue comes last because it changes the list. A link that selects nothing is not kept, or it
  // would lie in the saved game for good.
  if (!gameState() || HasProcessed(link) || !Queue(link, std::string(source))) return;
  const auto kept = Engine::MakePtr<PendingLinkState>();
  kept->Url = link;
  kept->Source = source;
  gameState()->Account->Inbox->Links.push_back(kept);
}

// Needs a loaded game. ProcessUrl does not ask this, so whoever hands links over has to. The bytes
// are counted before the next link is added, so that one may carry the sum past the megabyte.
bool LinkActionManager::HasRoom() {
  constexpr std::size_t MostLinks = 100;
  constexpr std::size_t MostBytes = 1 << 20;
  const auto& links = gameState()->Account->Inbox->Links;
  std::size_t bytes = 0;
  for (const auto& link : links) bytes += link ? link->Url.size() : 0;
  return links.size() < MostLinks && bytes < MostBytes;
}

Engine::Routine<> LinkActionManager::Keep() {
  SaveRequests::SaveLocally();
  co_await Engine::Until([] {
    const auto saving = GameStateSaveManager::Instance();
    return saving && saving->IsOnDisk();
  });
}

void LinkActionManager::OnBootupStarted() {
  // Waiting entries hold bare pointers into this list, so it must be filled before anything is
  // queued and must outlive the entries.
  _actionProcessors = MakeLinkActions();
  // That game has those that wait, too, and boots next.
  GameEvents::OnSavedGameReplaced.Subscribe(*this, [this] { _pendingLinkActions.clear(); });
}

void LinkActionManager::OnBootupCompleted() {
  const InboxState& inbox = *gameState()->Account->Inbox;
  for (const auto& link : inbox.Links) {
    if (link) Queue(link->Url, link->Source);
  }
  for (const auto& coupon : inbox.Coupons) {
    // The request's id takes the place of the link's text, so each request counts as processed by
    // itself. The empty "coupon" parameter is there to select the action. Forget removes links
    // alone, so the coupon stays in the inbox.
    if (coupon) Queue(coupon->RequestId, std::string(Notif), {{"coupon", ""}, {"code", coupon->Code}});
  }
}

void LinkActionManager::Step() {
  if (_pendingLinkActions.empty() || Engine::Clock::Current().Frame() % FramesBetweenChecks != 0) return;
  const std::size_t processedBefore = _processedLinks.size();
  // An action may add links, or drop them all.
  for (std::size_t index = 0; index < _pendingLinkActions.size(); index++) {
    const PendingLinkProcess& waiting = _pendingLinkActions[index];
    // Links that the player opened himself are not held back by the limit on screens.
    const bool isUnasked = waiting.Processor->ShowsScreen() && waiting.Source != DynamicLink;
    if (HasProcessed(waiting.Url) || (isUnasked && !MayInterrupt()) || !waiting.Processor->ReadyToProcess())
      continue;
    // A copy, because Process may grow or clear the list, after which the reference would point at
    // freed memory.
    const PendingLinkProcess next = waiting;
    if (isUnasked)
      _interruptedUntil =
          std::max(_interruptedUntil, Engine::Clock::Current().RealTime()) + SecondsBetweenScreens;
    _processedLinks.push_back(next.Url);
    // First, so that no save has both the link and what it brings. One that fails is not tried again.
    Forget(next.Url);
    Engine::Guarded("A link", [&] { next.Processor->Process(next.Url, *next.UrlParams, next.Source); });
  }
  // Also removes the other actions that the same link selected. Of two, the first that was ready
  // has run, and the loop has skipped the second.
  std::erase_if(_pendingLinkActions, [this](const auto& action) { return HasProcessed(action.Url); });
  if (_processedLinks.size() > processedBefore) SaveRequests::SaveLocally();
}

bool LinkActionManager::Queue(const std::string& url, const std::string& source) {
  if (url.empty()) return false;
  try {
    // Thrown inside the try, so that a link that is too long is reported and dropped just like one
    // that cannot be parsed.
    if (url.size() > MostLinkBytes) throw std::invalid_argument("it is too long");
    return Queue(url, source, QueryStringParser::ParseUrlParams(url));
  } catch (const std::invalid_argument& reason) {
    Quelmar::Dev::LogError("A link from " + source + " was refused: " + reason.what());
    return false;
  }
}

bool LinkActionManager::Queue(const std::string& url, const std::string& source, LinkParams params) {
  const auto shared = std::make_shared<const LinkParams>(std::move(params));
  const std::size_t count = _pendingLinkActions.size();
  for (const auto& action : _actionProcessors) {
    if (action->ShouldProcess(*shared) && MayRun(*action, source))
      _pendingLinkActions.push_back({url, source, action.get(), shared});
  }
  return _pendingLinkActions.size() > count;
}

// Each screen moves the mark on by 300 seconds. At time 1000, nineteen screens take it to 6700,
// which is just 1000 + 19 * 300, so a twentieth may still come and takes it to 7000. The next one
// has to wait until 1300, and from then on one is allowed every 300 seconds.
bool LinkActionManager::MayInterrupt() const {
  return _interruptedUntil <=
         Engine::Clock::Current().RealTime() + (ScreensAtOnce - 1) * SecondsBetweenScreens;
}

bool LinkActionManager::HasProcessed(const std::string& url) const {
  return std::ranges::count(_processedLinks, url) > 0;
}

}  // namespace Tovra
