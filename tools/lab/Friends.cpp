/*
 * Plays several phones against one scripted server and checks what a friendship, an invitation, a
 * parting and a lost phone do to each player's game. The helpers read state and earnings without
 * naming a phone, so Friends turns one phone off before it turns on the next. What one phone
 * yields, a code or an invitation, is handed as a string to the helper that plays the other. Each
 * step starts from the friends the step before has left.
 */
#include <algorithm>
#include <cmath>
#include <cstdio>

#include "bench/samples/Furnishing.h"
#include "engine/Core/Arguments.h"
#include "engine/Interface/Label.h"
#include "engine/Platform/HeadlessDevice.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/BaseComponent.h"
#include "game/Core/Presentation.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Managers/Friends/FriendStateManager.h"
#include "game/Managers/Friends/InviteManager.h"
#include "game/Online/ServerSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/State/GameState.h"
#include "game/State/Player/FriendState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Popup/Screens.h"
#include "server/Operator/Commands.h"
#include "tools/lab/Expect.h"
#include "tools/lab/Phone.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

SavedAccount& Account() { return *State().Account; }

double EarnedAtHome() { return GameStateQuery::Instance()->LocationProfitPerSecond(FirstLocationId); }

// With a business that earns.
void Settle(Phone& phone) {
  phone.TurnOn();
  ::Bench::BuildBusiness({});
  // The first tap leads to the question for a name, and the friends' screen follows only once a
  // name is chosen. Settle therefore suits a phone whose player has no name yet.
  phone.Tap("SocialButtonController/Friends");
  phone.Type("PopupChooseName/TextField", phone.Name());
  phone.Tap("PopupChooseName/Choose");
  phone.RunUntil("his friends' screen opens", [] { return Screens::IsVisible("PopupSocial"); });
  Expect(Account().PlayerName == phone.Name(), "the name is " + phone.Name());
}

std::string GiveCode(Phone& host) {
  // The code may not have arrived yet, so this waits for the cache to hold one instead of reading
  // it at once.
  host.RunUntil("there is a code", [] { return !InviteManager::CachedInviteCode().empty(); });
  std::printf("%s has the code %s and earns %.6g a second\n", host.Name().c_str(),
              InviteManager::CachedInviteCode().c_str(), EarnedAtHome());
  return InviteManager::CachedInviteCode();
}

void EnterCode(Phone& guest, const std::string& code, const std::string& host) {
  const double before = EarnedAtHome();
  guest.Tap("PopupSocial/Add");
  guest.Type("PopupAddFriend/TextField", code);
  guest.Tap("PopupAddFriend/Hello");
  // Waits for exactly one friend, so the guest must come without any. That also makes the front of
  // the list the friend just added.
  guest.RunUntil("he has a friend", [] { return FriendStateManager::FriendCount() == 1; });
  Expect(Account().Friends.front()->Name == host, "the friend is " + host);
  // Compares the ratio and not the difference, so the check holds for a business of any size: 100
  // a second has to become 102.
  Expect(std::abs(EarnedAtHome() / before - 1.02) < 1e-9, "a friend is worth 2%");
  std::printf("%s enters it: %s is his friend, and he earns %.6g instead of %.6g\n", guest.Name().c_str(),
              host.c_str(), EarnedAtHome(), before);
}

void LookAtProfile(Phone& phone, const std::string& name) {
  phone.Close();
  phone.Tap("SocialButtonController/Friends");
  phone.Tap("PopupSocial/PopupSocialFriend/Postcard");
  // A missing label counts as not yet open, and a label with another text does too, so the wait
  // ends only when the right name is shown.
  phone.RunUntil("the passport opens", [&] {
    const auto label = Engine::FindByPath(Engine::World::Current().Root(), "PopupProfile/NameLabel");
    return label && Engine::FindOn<Engine::Label>(*label)->Text() == name;
  });
  std::printf("%s reads the passport of %s\n", phone.Name().c_str(), name.c_str());
  phone.Close();
}

std::string Invite(Phone& host) {
  InviteManager::Instance()->StartInviteFlow();
  // A cast to a reference throws on any other kind of device, so this works only on the headless
  // platform.
  const auto& device = dynamic_cast<Engine::HeadlessDevice&>(Engine::Platform::Current().device());
  host.RunUntil("the invitation is written", [&] { return !device.ClipboardText().empty(); });
  std::printf("%s writes: %s\n", host.Name().c_str(), device.ClipboardText().c_str());
  // Without "tovra:" in the text, find gives npos and substr throws, so an invitation that lacks
  // its link ends the run here.
  const std::string link = device.ClipboardText().substr(device.ClipboardText().find("tovra:"));
  // As whoever reads it picks it out.
  const auto isOfLink = [](unsigned char letter) { return letter > ' ' && letter <= '~'; };
  // The link ends before the first space, line break or byte outside printable ASCII: "tovra:abc
  // and more" gives "tovra:abc".
  return {link.begin(), std::ranges::find_if_not(link, isOfLink)};
}

void AcceptInvitation(Phone& guest, const std::string& invitation, const std::string& host) {
  // Comes before the game starts, so the business below is built while no server is known. Only
  // then does the later check of his earnings show that it came along.
  guest.ForgetServer();
  guest.TurnOn();
  ::Bench::BuildBusiness({});
  guest.RunFor(1);
  const std::string id = Account().PlayerID();
  Expect(!ServerSettings::MeetsOthers(), "the guest knows no server");
  guest.OpenLink(invitation);
  guest.RunUntil("he is asked", [] { return Screens::IsVisible("PopupGenericConfirm"); });
  Expect(!ServerSettings::MeetsOthers(), "nothing happens before he has agreed");
  guest.Tap("PopupGenericConfirm/Yes");
  // The state is tested first, so friends are counted only while there is a game to count them in.
  guest.RunUntil("he has a friend",
                 [] { return BaseComponent::gameState() && FriendStateManager::FriendCount() == 1; });
  Expect(Account().Friends.front()->Name == host, "the friend is " + host);
  Expect(EarnedAtHome() > 0, "his business has come along");
  Expect(Account().PlayerID() != id, "nobody there knows him by another server's id");
  std::printf("%s knew no server, opens the invitation, agrees, and is a friend of %s on %s\n",
              guest.Name().c_str(), host.c_str(), ServerSettings::MeetingPlace().c_str());
}

void OpenCrate(Phone& host) {
  // This count comes from the guest who entered her code, so EnterCode must have run before.
  host.RunUntil("he hears of the newcomer", [] { return Account().TotalReferralCount == 1; });
  host.Close();
  const int before = State().Totals->TotalCratesOpened;
  // It opens by itself while a crate waits.
  host.Tap("SocialButtonController/Friends");
  // Taps twice although one crate waits: the first tap may open it and the second must not open
  // another, which the count below proves. The rewards are hidden after each tap, so they do not
  // cover the crate.
  for (int tap = 0; tap < 2; tap++) {
    host.Tap("PopupRewardedCrates/ReferralCrate/Niche");
    if (Screens::IsVisible("PopupRewards")) Screens::Hide("PopupRewards");
  }
  Expect(State().Totals->TotalCratesOpened == before + 1, "the crate has opened, and once");
  std::printf("%s opens the crate for bringing a newcomer\n", host.Name().c_str());
}

void Part(Phone& host) {
  // Measured with the bonus still in it, so the ratio below is the other way round than in
  // EnterCode: 102 before and 100 after give 1.02.
  const double before = EarnedAtHome();
  host.Close();
  host.Tap("SocialButtonController/Friends");
  host.Tap("PopupSocial/PopupSocialFriend/Remove");
  host.Tap("RemoveFriendConfirmationPopup/Leave");
  host.RunUntil("the postcard has gone", [] { return FriendStateManager::FriendCount() == 0; });
  Expect(std::abs(before / EarnedAtHome() - 1.02) < 1e-9, "the bonus has gone with him");
  std::printf("%s takes down the postcard, and earns %.6g instead of %.6g\n", host.Name().c_str(),
              EarnedAtHome(), before);
}

// Her phone is gone, with all that proved who she is.
void GetGameBack(Phone& spare, const std::string& lostCode, const std::filesystem::path& serverFolder) {
  Settle(spare);
  const std::string code = GiveCode(spare);
  // The id of the fresh game, by which the wait below can tell that another game has taken its
  // place.
  const std::string beginner = Account().PlayerID();
  {
    // The braces close the data folder again before the phone goes on.
    Server::DataFolder data(serverFolder);
    Server::Operator::CarryOut(data,
                               Engine::Arguments({"restore", lostCode, code, "--reason", "it drowned"}));
  }
  spare.Close();
  Screens::Show("PopupCloudSave");
  spare.Tap("PopupCloudSave/GameSaveInfoUI#2/Button");
  // Three things must hold: there is a state, it belongs to another player than the beginner, and
  // the preloader has gone. The id alone could match while the game is still loading.
  spare.RunUntil("her old game runs", [&] {
    return BaseComponent::gameState() && Account().PlayerID() != beginner && !PreloaderScene::Instance();
  });
  // Starts the game once more, so the friend has to appear in the restored game after a fresh
  // start too.
  spare.TurnOff();
  spare.TurnOn();
  spare.RunUntil("she has her friend again", [] { return FriendStateManager::FriendCount() == 1; });
  // Waits for a code to be cached, which the comparison with the lost one needs.
  GiveCode(spare);
  Expect(InviteManager::CachedInviteCode() == lostCode, "the server knows her again");
  std::printf("%s loads the game of the lost phone\n", spare.Name().c_str());
}

}  // namespace

void Friends(Engine::Arguments& arguments) {
  arguments.ExpectEnd();
  // Belongs to no single phone, so it holds for all of them and is set back at the end.
  Presentation::OpensUnasked = false;
  const Engine::TemporaryFolder folder;
  Server::ScriptedServer server(folder.Path());
  Phone host("Hanna", 1, server);
  Phone guest("Gustav", 2, server);

  Settle(host);
  const std::string code = GiveCode(host);
  // The host's earnings without a friend, kept until her phone is turned on again.
  const double alone = EarnedAtHome();
  host.TurnOff();

  Settle(guest);
  EnterCode(guest, code, host.Name());
  LookAtProfile(guest, host.Name());
  guest.TurnOff();

  // She was off while the guest entered her code, so she can learn of him only through the server.
  host.TurnOn();
  host.RunUntil("she has a friend", [] { return FriendStateManager::FriendCount() == 1; });
  Expect(std::abs(EarnedAtHome() / alone - 1.02) < 1e-9, "a friend is worth 2% to her, too");
  std::printf("%s sees %s, and earns %.6g instead of %.6g\n", host.Name().c_str(), guest.Name().c_str(),
              EarnedAtHome(), alone);
  OpenCrate(host);
  LookAtProfile(host, guest.Name());
  Part(host);
  const std::string invitation = Invite(host);
  host.TurnOff();

  // The guest was off during the parting and has to find out when he returns.
  guest.TurnOn();
  guest.RunUntil("he is alone again", [] { return FriendStateManager::FriendCount() == 0; });
  std::printf("%s has no friend any more\n", guest.Name().c_str());
  guest.TurnOff();

  Phone newcomer("Greta", 3, server);
  AcceptInvitation(newcomer, invitation, host.Name());
  newcomer.TurnOff();
  host.TurnOn();
  // Part has left her without friends, so a count of one can only be Greta. GetGameBack later
  // waits for the same count in the restored game.
  host.RunUntil("she has the newcomer as a friend", [] { return FriendStateManager::FriendCount() == 1; });
  host.RunFor(300);
  host.TurnOff();

  // Stands in for the host's phone, which stays off from here on. The code passed along is the one
  // she gave at the start.
  Phone spare("Hannah", 4, server);
  GetGameBack(spare, code, folder.Path());
  spare.TurnOff();
  Presentation::OpensUnasked = true;
}

}  // namespace Tools::Lab
