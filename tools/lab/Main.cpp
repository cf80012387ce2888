/*
 * Picks the verb that the first word names and hands it the rest of the command line. A single
 * table both finds the function to run and prints the help, so a verb that is missing from it
 * can't be started. Control goes from main through RunVerb to the chosen function, and for the
 * hunt for untranslated texts it passes through RunVerb a second time, with the wrapped verb's
 * name as the next word. Verbs return nothing, so a failure has to leave them as an exception.
 */
#include <cstdio>
#include <stdexcept>

#include "engine/Core/Arguments.h"
#include "tools/lab/Verbs.h"
#include "tools/lab/Words/EnglishWatch.h"

namespace {

// One line of the help and, at the same time, one way to find a function. A verb with several
// forms has an entry for each, such as film or shot, so that each form is explained by itself. The
// entries of one name must all hold the same function, because the search stops at the first of
// them and the others serve only the help.
struct Verb {
  // Compared as a whole and with its case: neither "sho" nor "Shot" finds shot. It is also printed
  // in front of the usage.
  const char* Name;
  // Starts with the options and words that the verb takes, followed by some spaces and what it
  // does. It is printed as it stands and read by nobody but the user, so an option that is added
  // to a verb has to be added here by hand. A long text may hold a line break of its own, with
  // spaces after it to indent what follows.
  const char* Usage;
  // Gets the arguments after the verb's name has been taken from them. They are passed by
  // reference, so what a verb takes is gone for whoever reads them next. A plain pointer to a
  // function is enough, since no verb needs anything else, and it lets the table be a constant.
  void (*Run)(Engine::Arguments&);
};

// Declared ahead because the two need each other: the table below holds HuntEnglish, which calls
// RunVerb, which searches the table.
void RunVerb(Engine::Arguments& arguments);

// Does what another verb does, while every text of the labels is marked.
void HuntEnglish(Engine::Arguments& arguments) {
  // It has to exist before the verb runs, as only texts that come up while it watches can be
  // marked. It stays until the end of this function, so it covers the whole run of the verb.
  const Tools::Lab::EnglishWatch watch;
  // Only the word "english" has been taken so far. From "lab english shot hud FILE.png", this call
  // takes "shot" and runs it with the remaining two words. If nothing follows "english", it prints
  // the list of verbs, and an unknown word fails just as it would without "english" before it.
  RunVerb(arguments);
  // Reached only if the verb came to its end. If it throws, its own error goes up and the texts
  // are not judged.
  watch.ExpectNothing();
}

// The help lists the entries in this order, while the search needs no order, since entries of one
// name are alike in what they run. A new verb needs its function declared in Verbs.h and an entry
// here. A new form of an old verb needs only the entry, with the old function, which then has to
// tell the forms apart by its arguments.
constexpr Verb Verbs[] = {
    {"album",
     "[--days 120] [--seeds 4] [--only keen] [--processes 3] [--config FILE]    plays for months as "
     "players of four kinds, and prints when each has found all strains and managers of a rarity",
     Tools::Lab::Album},
    {"away", "[--hours 8]    leaves, comes back, and prints the income piece by piece", Tools::Lab::Away},
    {"bench",
     "boot|economy|engine|floor|frames|records|reports|saving|screens|server [--only NAME] [--once "
     "[--part N --parts N]]    measures: name, value, limit, ok or over; once, nothing is over",
     Tools::Lab::Bench},
    {"boot",
     "[--offline|--server-down|--captive-portal] [--damaged-save|--first-install] or --server-gone    "
     "times the loaders and tells where the boot ends",
     Tools::Lab::Boot},
    {"cards", "   awards, places, activates, levels and trades cards, with the rates at each step",
     Tools::Lab::Cards},
    {"check",
     "[--config FILE] [--labels FILE] [--note-translations FILE]    lists all that is wrong with the "
     "configuration and its translations",
     Tools::Lab::Check},
    {"crates",
     "[--open 100000] [--crate Crate3] [--save FILE] [--config FILE] [--seed N]    opens the free crates, "
     "or those of one kind, and holds what they bring against their tables",
     Tools::Lab::Crates},
    {"english",
     "VERB ...    does what that verb does, in a made-up language, and names each text that no language "
     "could translate",
     HuntEnglish},
    {"event",
     "--play [--kill] [--goals 4] [--pictures FOLDER] [eventFair]    plays a live event, whatever its "
     "date, from the invitation until the player has claimed and is home again, or kills the game at each "
     "step",
     Tools::Lab::Event},
    {"film", "reward [--size 960x540] FILE.png    gems and cash fly to their balances", Tools::Lab::Film},
    {"film", "figures [--size 3840x2160] FILE.png    draws strips of frames", Tools::Lab::Film},
    {"film",
     "reveal [--size 480x270] FILE.png    a common crate and a legendary one are opened, and ten rewards "
     "dealt; \"film crate\" shows\n    from near how they burst",
     Tools::Lab::Film},
    {"film", "floor [--seconds 6] FILE.png    twelve frames; takes the options of shot floor",
     Tools::Lab::Film},
    {"film",
     "spots [--only Moose] [--size 432x255] FILE.png    eight frames of each spot that stands in for "
     "videos",
     Tools::Lab::Film},
    {"film", "pinata [--size 640x360] FILE.png    a whole hit", Tools::Lab::Film},
    {"film",
     "travel [--country 2] [--size 960x540] FILE.png    flies to another country's map, whose first town "
     "opens",
     Tools::Lab::Film},
    {"friends",
     "    two players meet on one server: a code, a friend, a profile, a crate, and a farewell; a third, "
     "whose game knows no server, accepts an invitation; and somebody whose phone is gone gets her game "
     "back",
     Tools::Lab::Friends},
    {"fuzz", "[--minutes N] [--seed N]    feeds damaged documents and saved games to the reader",
     Tools::Lab::Fuzz},
    {"gift",
     "   sends links of each kind to players who play, are away, learn, are at an event or are killed, "
     "and demands that all comes once",
     Tools::Lab::Gift},
    {"goals",
     "[--days 14] [--style casual|keen] [--seed N] [--config FILE]    plays a new game and prints each "
     "day's goals, points and chests, and what a week of gifts brings",
     Tools::Lab::Goals},
    {"haste",
     "[--only NAME]    opens every screen with the first of two taps, on each of its buttons in turn, and "
     "closes it so, at home, on the map and at an event; fails if the second one pays or reaches what was "
     "covered",
     Tools::Lab::Haste},
    {"hints",
     "[--part 1 --parts 4] [--pictures FOLDER]    follows every alert, badge, arrow and goal, in each "
     "stage of the game, at home and away, and does what they promise; fails where that can't be done or "
     "brings nothing",
     Tools::Lab::Hints},
    {"inherit",
     "--config FILE [--days 14] [--style casual|keen] [--seed N]    plays in an older world, goes on in "
     "the built-in one, and fails if the player loses a town, a level or a price that he could pay",
     Tools::Lab::Inherit},
    {"line",
     "[--minutes 10] [--frames 60] [BUSINESS]    holds what the floor earns against its rate. A BUSINESS "
     "is\n    --location 1 --rooms 3 --level 120 --empty 0 --bottleneck grow|processing|dispensary "
     "--boosts",
     Tools::Lab::Line},
    {"notifications",
     "   prints for what players are called back who leave at ten typical moments, and lets them come by "
     "the last",
     Tools::Lab::Notifications},
    {"pace",
     "[--seeds 4] [--only \"keen VIP\"] [--processes 3] [--config FILE]    plays 60 days as those who "
     "play for free, as VIPs and as one who spends his whole purse, and holds their days against the goals",
     Tools::Lab::Pace},
    {"pinata",
     "   two games side by side see and grab each other's bursts; then two players of one team earn bats, "
     "burst pinatas, grab and claim, are killed at each step, and must neither lose nor double anything",
     Tools::Lab::Pinata},
    {"promises",
     "[home|gaps|learned|late|EVENT]    reads what the screens of a place promise, takes the goods and "
     "compares; gaps is home in towns that grow no Rare strain, learned once all research is done, and late "
     "the end of the game",
     Tools::Lab::Promises},
    {"rates", "--save FILE [--config FILE] [--json]    prints the rates of a saved game's locations",
     Tools::Lab::Rates},
    {"report",
     "[--days 7] [--style light|casual|keen] [--seed 1]    plays a new player's first week and prints "
     "what a studio learns of it: how far the lessons lead, the first purchases, sessions, currencies by "
     "source, and screens that nobody opens",
     Tools::Lab::Report},
    {"shot",
     "boot|boot-error|gallery|components|drawing|rewards|figures|hud [--size 1920x1080] [--safe-area "
     "90,40,0,0] [--seconds N] [--language German] [--data FOLDER] FILE.png    draws a screen",
     Tools::Lab::Shot},
    {"shot",
     "floor [--camera X] [--after 40] [--size 1920x1080] [--language German] [BUSINESS|--new|--late] "
     "FILE.png    draws the floor",
     Tools::Lab::Shot},
    {"shot",
     "floor --side-by-side 1,6,11,16,21,26,31 [--camera X] [--after 10] FILE.png    draws the floors of "
     "these locations",
     Tools::Lab::Shot},
    {"shot",
     "map [--country N] [--towns 3] [--cash 0.6] [--safe-area 45,20,0,0] [--language German] FILE.png    "
     "draws the countries' maps at three shapes, with so many towns open and that share of the next one's "
     "price",
     Tools::Lab::Shot},
    {"shot",
     "panels [--size 1200x675] FILE.png    draws each of the developers' panels over a late game, and the "
     "masks of two phones",
     Tools::Lab::Shot},
    {"shot",
     "screens [--only NAME] [--language German] [--safe-area 45,20,0,0] [FILE.png]    draws every screen "
     "at three shapes, with short and long texts and with lists of one entry, onto FILE-1.png and so on; "
     "fails on text that is cut off or too small, and without a file only looks for that",
     Tools::Lab::Shot},
    {"shot",
     "screens --phone|--owns-nothing [...]    the same at one shape, with the longest texts; or for a "
     "player who has only just begun",
     Tools::Lab::Shot},
    {"shot",
     "event [--only KEY] [--safe-area 45,20,0,0] [--language German] FILE.png    draws each live event's "
     "floor and screens at three shapes, onto FILE-1.png and so on",
     Tools::Lab::Shot},
    {"shot", "store [...] FILE.png    the same for the store, its sections and its dialogs",
     Tools::Lab::Shot},
    {"shot", "friends [...] FILE.png    the same for friends: many, one and none, and all that leads there",
     Tools::Lab::Shot},
    {"shot", "videos [...] FILE.png    the same for what is offered for videos, consent and partners' offers",
     Tools::Lab::Shot},
    {"shot", "pinata [...] FILE.png    the same for the Backyard Bash", Tools::Lab::Shot},
    {"timeline",
     "[--days 14] [--style light|casual|keen|hour|evening] [--seed N] [--config FILE] [--without "
     "renovations,gems] [--videos N] [--vip] [--purse] [--lessons] [--pictures FOLDER] [--csv FILE]    "
     "plays a new game and prints what is reached when, what the store takes, and which lesson comes "
     "when; draws it after 2, 7, 14 and 30 minutes of play and on two later days; writes a row of "
     "statistics a day for a spreadsheet",
     Tools::Lab::Timeline},
    {"worth",
     "[--late] [--seeds 20] [--only golden-tables] [--processes 3] [--config FILE]    plays the way to "
     "Mars without each of the game's systems in turn, and prints how many days later he is there; with "
     "--late, plays many moments up to day 100 again without each of them, and with each skill learned in "
     "vain, and prints how many hours behind he is soon after",
     Tools::Lab::Worth},
    {"worth",
     "--events [--seeds 20] [--only eventFair] [--processes 3]    plays the live events without each "
     "thing that costs something there, and prints how much less is earned",
     Tools::Lab::Worth},
    {"worth",
     "--managers [--seeds 20] [--days 120] [--processes 3] [--config FILE]    prints what each Legendary "
     "manager's first shift brings on the day on which he is found, beside that of a Common",
     Tools::Lab::Worth},
    {"timeline",
     "--event KEY [--style light|casual|keen|hour|evening] [--seed N] [--without shifts]    plays a live "
     "event from its first day to its last, and prints when each goal is reached",
     Tools::Lab::Timeline},
    {"torture",
     "save|crates|purchase [--runs 500] [--seed N]    kills the game as it saves, opens crates or sells, "
     "fills its disk and damages its files",
     Tools::Lab::Torture},
    {"torture",
     "server [--runs 500] [--seed N] [--only TEXT] [--patient]    attacks the server's own program beside "
     "2,000 honest players, kills it as it saves, and wipes pages of its files",
     Tools::Lab::Torture},
    {"tournament",
     "[--players 50]    ranks a cheat, a ten-minute player, a daily one and a keen one at a live event; "
     "then clients of a real server join, score, are ranked and are paid, and one is banned",
     Tools::Lab::Tournament},
    {"touch",
     "RECORDING [--pictures FOLDER] [--size 2340x1080] [--safe-area 100,0,100,0]    plays one of "
     "tools/lab/Touches/",
     Tools::Lab::Touch},
    {"trace", "lifecycle    prints the order of the calls in a small tree", Tools::Lab::Trace},
    {"tutorial",
     "[--language German] [--size 2340x1080] [--safe-area 100,0,100,0] [--pictures FOLDER | --kill | "
     "--clumsy [--runs 200] [--seed N] [--shot FILE.png]]    plays the first day by doing what the hand "
     "shows, up to the first town; killed at each step, or with slips and pauses in between, and draws "
     "where nothing leads on",
     Tools::Lab::Tutorial},
    {"tutorial",
     "--all [--language German] [--only LESSON | --part 1 --parts 3] [--size 1920x1080] [--pictures "
     "FOLDER | --kill | --clumsy [--seed N]]    follows each feature's lesson from a game in which it is "
     "due until it is over, and sees that it never comes again",
     Tools::Lab::Tutorial},
    {"videos",
     "[--only OFFER] [--every 1]    watches a video for each offer, goes wrong in every way, is killed at "
     "every so many seconds, and prints what was promised beside what came",
     Tools::Lab::Videos},
    {"videos",
     "--partners    counts what reaches those whom the local config may name, of players who consent and "
     "who refuse",
     Tools::Lab::Videos},
    {"visit",
     "[--only TEXT|\"web server\"|stops]    a player accepts invitations to hosts who mean it badly, each "
     "in his own way, goes home, and then to a club; prints what he has in each place, and fails if he "
     "has lost anything. Then the club gets a web server, and hosts stop their guests, who are killed on "
     "the way home",
     Tools::Lab::VisitServers},
    {"wander",
     "[--runs 10] [--seed 1] [--start new|late|event|bash] [--minutes 10] [--pictures FOLDER] "
     "[--reports]    players without a plan touch whatever shows, leave, are killed and come back, and "
     "must never lose anything nor get stuck; also names the reports that outside services should have "
     "had of them",
     Tools::Lab::Wander},
    {"world", "[--config FILE]    prints locations, strains, managers and skills", Tools::Lab::World},
};

// Serves both the command line and HuntEnglish, so it may run twice in one process. It relies on
// the next word being the verb, and leaves all words after that to the verb, which also decides
// what to do with those it doesn't know.
void RunVerb(Engine::Arguments& arguments) {
  // Asked before the verb's name is taken, so a request for help wins over a verb that is named
  // with it, and that verb isn't run. The test for no words comes first because taking a name
  // below needs one.
  if (arguments.IsEmpty() || arguments.TakeFlag("--help")) {
    // Every form gets its own line, so a name such as shot is listed several times. The list
    // covers all verbs, even if one was named.
    for (const Verb& verb : Verbs) std::printf("lab %s %s\n", verb.Name, verb.Usage);
    // Ends normally: asking for the list is no error, unlike naming a verb that doesn't exist.
    return;
  }
  // Taken out of the arguments, not just read. Otherwise the verb would meet its own name among
  // its words, and HuntEnglish would find "english" again and call itself without end.
  const std::string name = arguments.TakeWord("verb");
  for (const Verb& verb : Verbs) {
    // The name is a std::string, so this compares the letters and not two pointers. The first
    // match returns at once, which keeps a verb with several entries from running several times.
    // For "worth", the first of its entries is used, whether or not --events follows, and the
    // function itself looks at the options.
    if (name == verb.Name) return verb.Run(arguments);
  }
  // Reached when no entry has that name. It throws instead of printing the whole list, so that the
  // wrong word stays easy to see, and the message tells how to get the list.
  throw std::invalid_argument("there is no verb " + name + "; lab alone lists them");
}

}  // namespace

// RunVerb is handed over as a function and gets the words as Engine::Arguments. It returns
// nothing, so the exit code is whatever RunProgram makes of the run.
int main(int count, char** words) { return Engine::RunProgram(count, words, RunVerb); }
