/*
 * Sends a player gifts, messages, coupons, links and a shop order, and checks that each takes
 * effect exactly once, whatever he is doing at the time. The game and the server's data share one
 * folder, through which everything travels. A Recipient notes its starting counts, then Send,
 * Receive and Check follow in that order, and Check looks at the difference. Each occasion varies
 * what happens around these steps.
 */
#include <cstdio>
#include <optional>

#include "bench/samples/PlayedGame.h"
#include "engine/Core/Arguments.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/Inbox/OutsideLinks.h"
#include "game/Saving/LocalCopies.h"
#include "game/State/GameState.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/WebShopManagerState.h"
#include "game/UI/Popup/Screens.h"
#include "server/Operator/Commands.h"
#include "server/People/Links.h"
#include "server/People/People.h"
#include "tools/lab/Expect.h"
#include "tools/lab/GameStages.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Screens/Fair.h"
#include "tools/lab/Tutorial/Newcomer.h"
#include "tools/lab/Verbs.h"
#include "tools/lab/Words/MarkedLanguage.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// A player to whom one link of each kind is sent, and what he has got by them.
class Recipient {
 public:
  // Whoever runs a server for others is in the game's settings, and his players are known there.
  Recipient() {
    // Written before the restart, so that the game starts with these settings.
    game.Folder.Write("LiveConfig.txt", "apiUrl=" + Server::ScriptedServer::Address() + "/api");
    game.Restart(1);
    game.game.RunFor(3);
    hands.emplace(game);
    Remember();
  }

  // Must run before Send, since Check subtracts these numbers.
  void Remember() {
    _gems = State().Gems();
    _referrals = State().Account->TotalReferralCount;
  }

  void Send() {
    Operate({"gift", Player(), "--give", "Gems=100", "--message", MarkedLanguage::MadeUp("A gift")});
    Operate({"message", Player(), "--text", MarkedLanguage::MadeUp("A message")});
    Operate({"coupon", "COUPON", "--give", "Gems=1000", "--uses", "9", "--days", "9", "--to", Player()});
    Operate({"coupon", "OUTSIDE", "--give", "Gems=10000", "--uses", "9", "--days", "9"});
    OutsideLinks::Leave(game.Folder.Path(), "tovra://?coupon=1&code=OUTSIDE");
    Server::DataFolder data(game.Folder.Path());
    // Makes Ida known to the server first, because the link on the next line needs her code.
    Server::People(data.Main).Meet("ida", 0);
    OutsideLinks::Leave(game.Folder.Path(), "tovra://?refBy=" + Server::People(data.Main).Find("ida")->Code);
    Post({{"inviteClaimed", "1"}, {"friendName", MarkedLanguage::MadeUp("Jon")}});
    // A server that has heard no answer sends it once more.
    for (const char* time : {"1", "2"}) {
      // Both letters carry the order id "1" and differ only in the number of webShop, so the order
      // may count once.
      Post({{"webShop", time},
            {"reward", R"({"sku": "sample", "is_order": true, "order_info": {"id": "1", "payment_amount": 5},
                           "items": [{"id": "gems", "quantity": 10000}]})"}});
    }
    Post({{"markPlayer", "1"}, {"devTag", "Developer"}});
  }

  // What a slip of the operator's may hold.
  void SendNonsense() {
    // Text that is empty, cut off or without content, and amounts that are huge, zero or no
    // number. The gems were noted before, so a single one granted from these rows would upset the
    // sum in Check.
    for (const char* rows : {"", "[]", "{", R"([{"reward": "Gems", "qty": "1000000000"}])",
                             R"([{"reward": "Gems", "qty": "NaN"}, {"reward": "Gems", "qty": "0"}])"})
      Post({{"adminReward", "1"}, {"reward", rows}});
    // One key twice, and then a key made up for this trial.
    Post({{"alert", "once"}, {"alert", "twice"}});
    Post({{"unheard", "1"}});
  }

  // Closes whatever comes, until nothing does. With a number he is killed so many frames after each opens,
  // and later each time.
  void Receive(int killedAfter = 0) {
    // Any screen sets the count back, so the loop ends only after 8 seconds without one. At 0.25 a
    // look that is 32 quiet looks in a row from the start, and 31 after a screen, since the step
    // is added right after the reset.
    for (double quiet = 0; quiet < SecondsOfQuiet; quiet += SecondsOfOneLook) {
      game.game.RunFor(SecondsOfOneLook);
      if (!Screens::IsAnyVisible()) {
        // The next link waits for the disk, which takes its own time.
        LocalCopies::FinishWriting();
        continue;
      }
      quiet = 0;
      if (killedAfter == 0) {
        game.game.RunFor(1);
        Note();
        hands->CloseScreen();
        continue;
      }
      // Starting from 1, the game is ended after 1, 4, 16 and 64 frames. Then the number becomes
      // 0, and from there on screens are closed in the usual way, so the loop can come to rest.
      for (int frame = 0; frame < killedAfter; frame++) game.game.RunFrame();
      // Has to look before the restart, which takes the screen away.
      Note();
      game.Restart(3, true);
      hands->Return();
      // Sooner or later he has the patience.
      killedAfter = killedAfter < MostFramesToLive ? 4 * killedAfter : 0;
    }
  }

  void Check() const {
    const int gems = State().Gems() - _gems;
    // Each source has a decimal place of its own: 100 from the gift, 1000 and 10000 from the
    // coupons and 100000 from the order. The sum thus tells what went wrong: 110100 lacks the
    // first coupon, and 111200 has the gift twice.
    Expect(gems == 111'100,
           "the gift, both coupons and the order have come, once: he has " + std::to_string(gems));
    // Asks for more than none and not for exactly one, since a message that is cut short by a
    // restart may be noted again.
    Expect(_messages > 0, "the message was shown");
    Expect(State().Account->Friends.size() == 1, "he has one friend");
    Expect(State().Account->TotalReferralCount - _referrals == 1, "one friend has accepted his invitation");
    Expect(State().Commerce->WebShop->LinkActionWebShopPendingRewardModels.empty(), "no order waits");
    Expect(State().Account->DevTag == DevState::Developer, "he is marked");
    const InboxState& inbox = *State().Account->Inbox;
    Expect(inbox.Links.empty() && inbox.Coupons.empty(), "nothing waits any more");
  }

  ::Bench::PlayedGame game;
  // Empty until the constructor has restarted the game with its settings.
  std::optional<Newcomer> hands;

 private:
  static constexpr double SecondsOfOneLook = 0.25;
  static constexpr double SecondsOfQuiet = 8;
  static constexpr int MostFramesToLive = 64;

  static std::string Player() { return State().Account->PlayerID(); }

  void Operate(std::vector<std::string> words) {
    words.insert(words.end(), {"--reason", "a trial"});
    Server::DataFolder data(game.Folder.Path());
    Server::Operator::CarryOut(data, Engine::Arguments(std::move(words)));
  }
  void Post(std::initializer_list<std::pair<std::string_view, std::string_view>> words) {
    Server::DataFolder data(game.Folder.Path());
    // The time of the game's platform and not of the computer, so letters are dated by the clock
    // the game goes by.
    const double now = std::chrono::duration<double>(game.platform.UtcNow().time_since_epoch()).count();
    data.Letters.Send(Player(), Server::Link(words), now);
  }
  void Note() {
    if (Screens::IsVisible("PopupMessage")) _messages++;
  }

  int _gems = 0;
  int _referrals = 0;
  int _messages = 0;
};

struct Occasion {
  const char* Name;
  void (*Play)(Recipient&);
};

constexpr Occasion Occasions[] = {
    {"who plays",
     [](Recipient& player) {
       player.SendNonsense();
       player.Send();
       player.Receive();
     }},
    {"who is away",
     [](Recipient& player) {
       // No frame runs between sending and the restart, so it is the restarted game that first
       // meets all of this.
       player.Send();
       player.game.Restart(3600);
       player.hands->Return();
       player.Receive();
     }},
    {"who is at an event",
     [](Recipient& player) {
       StandAtEvent(player.game, Fair);
       // Notes the counts again, so that nothing StandAtEvent has changed is taken for something
       // received.
       player.Remember();
       player.Send();
       player.Receive();
     }},
    {"who is being taught",
     [](Recipient& player) {
       constexpr int Somewhere = 4;
       // Has a name so that it lasts to the end of the function, through the restart and all that
       // is received.
       const TutorialGates::FirstLesson lesson;
       player.game.Restart(1);
       player.hands->Return();
       player.hands->PlayTo(Somewhere);
       player.Send();
       player.Receive();
       // Plays two steps further, to show that the lesson still goes on after all the
       // interruptions.
       player.hands->PlayTo(Somewhere + 2);
     }},
    {"who is killed as each opens",
     [](Recipient& player) {
       player.Send();
       player.Receive(1);
     }},
};

}  // namespace

void Gift(Engine::Arguments& arguments) {
  arguments.ExpectEnd();
  for (const Occasion& occasion : Occasions) {
    // A new player and game for each occasion, so no count or open link carries over to the next.
    Recipient player;
    occasion.Play(player);
    player.Check();
    std::printf("all has come once to somebody %s\n", occasion.Name);
  }
}

}  // namespace Tools::Lab
