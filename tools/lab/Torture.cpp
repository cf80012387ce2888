/*
 * Kills a running game at random moments, again and again in the same folder, and checks after
 * each kill that the files still hold a whole and recent game. Torturer forks a child that plays a
 * Subject and reports through a shared Witness; the parent kills it, reads both copies from the
 * disk and compares them with the report. The next run starts from what the last one left,
 * sometimes with one copy damaged on purpose.
 */
#include <signal.h>
#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <array>
#include <atomic>
#include <cmath>
#include <cstdio>
#include <set>
#include <thread>

#include "engine/Core/Arguments.h"
#include "engine/Core/Digests.h"
#include "engine/Core/Log.h"
#include "engine/Core/RandomGenerator.h"
#include "engine/Interface/Button.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Records/Json.h"
#include "engine/Scene/Search.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/PreferenceTable.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Boot/Game.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Rewards/ChestUtils.h"
#include "game/Managers/Store/IAPManager.h"
#include "game/Managers/Store/PlayMoney.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/LocalCopies.h"
#include "game/Saving/SavedGame.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Store/StoreGemOfferSetting.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Popup/Purchase/PopupPayment.h"
#include "server/Scripted/ScriptedServer.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
namespace fs = std::filesystem;

constexpr int None = -1;
constexpr std::size_t Ballast = 200'000;
constexpr std::size_t MostCrates = 100'000;

// Cards, tokins and all else that a crate can bring.
int Belongings(const GameState& game) {
  int total = game.Gems() + game.Business->mTokins + game.Business->SkillPoints;
  for (const auto& [item, count] : game.Business->InventoryState) total += count;
  return total;
}

// Each frame of the game makes one step of progress, which the saved game counts.
struct Subject {
  const char* Steps;
  int (*Progress)(const GameState& game);
  void (*Play)(GameState& game);
  // Where progress brings something, no saved game may have the one without the other.
  bool Brings;
  // That many are written at most before a kill.
  int Saves = 3;
  // Before the first start, and what else must hold for the game that the next start will find.
  void (*Prepare)(const fs::path& folder) = [](const fs::path&) {};
  void (*Check)(const fs::path& folder, const GameState& game) = [](const fs::path&, const GameState&) {};
};

// Seconds played, which the player keeps as tokins.
constexpr Subject Playing{"seconds of play", [](const GameState& game) { return game.Business->mTokins; },
                          [](GameState& game) { game.AddTokins(1, {}); }, false};
constexpr Subject OpeningCrates{"crates",
                                [](const GameState& game) { return game.Totals->TotalFreeChestsCollected; },
                                [](GameState& game) {
                                  // Setting the stamp back to 0 puts the last crate far in the
                                  // past, so that the next need not be waited for.
                                  game.Business->SetLastFreeCrateCollectedStamp(0);
                                  ChestUtils::ClaimFreeCrate();
                                },
                                true};

// In cents.
constexpr int FullPurse = 1'000'000'000;
constexpr std::int64_t FirstDay = TimeManager::MinTimeValue;

// Needs at least one offer, as the result is dereferenced. BuyGems and CheckPurchases both ask
// here, so the price paid and the price reckoned with agree.
const StoreGemOfferSetting& CheapestGems() {
  return **std::ranges::min_element(GameSettingsManager::Settings().StoreGemOffers, {},
                                    [](const auto& offer) { return offer->Price; });
}

// Cents and day start from known values, because CheckPurchases works out the number of payments
// from how far both have moved.
void FillPurse(const fs::path& folder) {
  PlayMoney::Books books;
  books.Cents = FullPurse;
  books.CountedUntil = FirstDay;
  Engine::Files::Write(folder / PlayMoney::FileName, Engine::Json::Write(books));
}

// A purchase takes several frames: one starts it, and a later one clicks the pay button. An order
// counts as open until the game lists its id among the transactions.
void BuyGems(GameState& game) {
  const Service<PurchaseProvider> provider;
  if (!provider) return;
  const auto isDelivered = [&game](const PurchaseOrder& order) {
    return std::ranges::count(game.Commerce->PurchaseTransactions, order.Id) > 0;
  };
  // What the last run has left behind comes once the boot is over and no screen is in its way.
  static int framesWaited = 0;
  // A frame without open orders sets the count back to 0, so only more than 30 frames in a row
  // with one throw. Each run has a process of its own, so the static count starts at 0 in each.
  framesWaited = std::ranges::all_of(provider->OpenOrders(), isDelivered) ? 0 : framesWaited + 1;
  if (framesWaited > 30) throw std::runtime_error("an order was left open");
  if (!IAPManager::IsBuying()) Screens::HideAll();
  if (IAPManager::IsBuying()) {
    const auto pay = Engine::FindNamed(PopupPayment::Instance()->Object(), "PayButton");
    if (pay) Engine::FindOn<Engine::Button>(*pay)->Click();
  } else if (game.Account->SavedTimestamp != TimeManager::Time()) {
    IAPManager::BuyProductID(CheapestGems().Key, *IAPManager::Instance());
  }
}

// All that was paid for is the player's, or waits for the next start.
void CheckPurchases(const fs::path& folder, const GameState& game) {
  const auto books = Engine::Json::Parse<PlayMoney::Books>(Engine::Files::Read(folder / PlayMoney::FileName));
  // Being a set, it counts an order once that is both in the game and still in the books.
  std::set<std::string> orders(game.Commerce->PurchaseTransactions.begin(),
                               game.Commerce->PurchaseTransactions.end());
  for (const auto& order : books.Orders) orders.insert(order->Id);
  // What it lacks was paid, but for the dollar that each day has brought.
  const std::int64_t dollars = (books.CountedUntil - FirstDay) / TimeManager::SecondsOfDay;
  // At a price of 0.99, after three purchases and two days, the purse lacks 297 - 200 = 97 cents;
  // 97 + 200 = 297, and 297 / 99 gives 3.
  const std::int64_t paid =
      (FullPurse + dollars * 100 - books.Cents) / std::lround(CheapestGems().Price * 100);
  if (std::ssize(orders) != paid ||
      game.Commerce->Purchases.size() != game.Commerce->PurchaseTransactions.size())
    throw std::runtime_error(std::to_string(paid) + " were paid for, " +
                             std::to_string(game.Commerce->Purchases.size()) + " delivered, and " +
                             std::to_string(books.Orders.size()) + " orders are open");
}

constexpr Subject Purchasing{"purchases",
                             [](const GameState& game) { return game.Commerce->TotalPurchaseCount; },
                             BuyGems,
                             true,
                             10,
                             FillPurse,
                             CheckPurchases};

constexpr std::pair<std::string_view, const Subject*> Subjects[] = {
    {"save", &Playing}, {"crates", &OpeningCrates}, {"purchase", &Purchasing}};

// What the game tells of itself, in memory that outlives it.
struct Witness {
  // Stays None until the game has booted, and the parent does not kill before that unless the run
  // has failed.
  std::atomic<int> Loaded = None;
  std::atomic<int> Played = None;
  // The game's clock runs far faster than the disk, so the game waits after each save, as real time would.
  std::atomic<int> SavesWritten = 0;
  // Set by the child when its game ends or throws, and by the parent when the deadline has passed.
  std::atomic<bool> HasFailed = false;
  // By progress, for as far as this run has come.
  std::array<std::atomic<int>, MostCrates> Belongings{};
};

// With the signal ignored, a write past the limit fails with an error, much as on a full disk,
// instead of ending the process. The limit holds for the size of each file, not for their sum.
void FillTheDisk(rlim_t roomLeft) {
  signal(SIGXFSZ, SIG_IGN);
  const rlimit limit{roomLeft, roomLeft};
  setrlimit(RLIMIT_FSIZE, &limit);
}

// Runs in the child and is meant to end by the kill. If it returns, because RunFrame gives false,
// PlayAndKill reports a failure.
void PlayUntilKilled(const Subject& subject, const fs::path& folder, int run, rlim_t roomLeft,
                     Witness& witness) {
  Engine::Log::Redirect([](Engine::Log::Level, std::string_view) {});
  Engine::HeadlessPlatform platform;
  // Run 3 starts three days ahead and run 4 four, so the clock moves on between runs, which also
  // brings the daily dollar that CheckPurchases allows for.
  platform.SetUtcNow(platform.UtcNow() + std::chrono::days(run));
  platform.SetFrameLength(1);
  Server::ScriptedServer server(folder);
  Game game(platform, folder, server.Network, Server::ScriptedServer::Address);
  game.RunFrame();
  const Engine::Ptr<GameState> state = GameStateManager::State();
  const auto bearWitness = [&](std::atomic<int>& progress) {
    const int reached = subject.Progress(*state);
    // Stored before the progress is, so a step that the parent can see already has its figure.
    if (subject.Brings) witness.Belongings.at(reached) = Belongings(*state);
    progress = reached;
  };
  bearWitness(witness.Loaded);
  // So that a save takes long enough for many kills to fall into one.
  state->Account->AddPlayerMetaData("ballast", std::string(Ballast, '.'));
  // Set only now, so that the boot is not held back by the limit.
  if (roomLeft != RLIM_INFINITY) FillTheDisk(roomLeft);

  for (std::int64_t savedAt = state->Account->SavedTimestamp; game.RunFrame();) {
    // The exchange hands out the old stamp while savedAt takes the new one, so each change of
    // stamp is seen once.
    if (std::exchange(savedAt, state->Account->SavedTimestamp) != state->Account->SavedTimestamp) {
      LocalCopies::FinishWriting();
      // Goes up only after FinishWriting has returned, since the parent times its kill by this
      // number.
      witness.SavesWritten++;
    }
    subject.Play(*state);
    bearWitness(witness.Played);
  }
}

// One of the two files that hold the game, read without the game's help.
struct Copy {
  // Missing for one that cannot be read.
  Engine::Ptr<GameState> Game() const {
    try {
      const std::string bytes = Engine::Files::Read(Path);
      // The backup is parsed as it stands; the main copy lies inside a preferences file, whose
      // first entry is taken. A runtime_error on the way gives a null pointer, which Progress
      // turns into None.
      return SavedGame::Parse(IsPlain ? bytes : Engine::DecodePreferences(bytes).begin()->second->Bytes);
    } catch (const std::runtime_error&) {
      return {};
    }
  }

  // Cuts the file short, blanks a stretch, swaps in an empty object or removes the file. The file
  // must hold at least one byte, as the place is drawn below its size.
  void Damage(Engine::RandomGenerator& random) const {
    std::string bytes = Engine::Files::Read(Path);
    const std::size_t place = random.Range(0, static_cast<int>(bytes.size()) - 1);
    switch (random.Range(0, 4)) {
      case 0:
        return Engine::Files::Write(Path, bytes.substr(0, place));
      case 1:
        // Near the end, fewer bytes are replaced than put in: at place 9000 of 10000, the last
        // 1000 give way to 4096 zeros, and the file grows to 13096.
        return Engine::Files::Write(Path, bytes.replace(place, 4096, 4096, '\0'));
      case 2:
        return Engine::Files::Write(Path, "{}");
      default:
        fs::remove(Path);
    }
  }

  fs::path Path;
  bool IsPlain = false;
};

// Keeps one folder and one shared Witness for all runs, and counts what the runs have met. Run
// throws at the first broken rule, which ends the whole torture.
class Torturer {
 public:
  Torturer(const Subject& subject, std::uint64_t seed) : _subject(subject), _random(seed) {
    _subject.Prepare(_folder.Path());
  }
  ~Torturer() { munmap(_witness, sizeof(Witness)); }

  void Run(int run) {
    // Read before the child starts: this is the step that the game has to load, whichever copy
    // holds it.
    const int newest = NewestOnDisk();
    const bool diskIsFull = _random.Value() < 0.2;
    PlayAndKill(run, diskIsFull);
    Require(!_witness->HasFailed && _witness->Loaded != None, run, "the game did not start, or failed");
    Require(_witness->Loaded == newest, run,
            "step " + std::to_string(_witness->Loaded) + " was loaded, and " + std::to_string(newest) +
                " is the newest");

    // Played is still None if the kill came before the first step, and newest then takes its
    // place. With step 140 played and 110 on the disk, 30 are lost.
    const int lost = std::max<int>(_witness->Played, newest) - NewestOnDisk();
    Require(NewestOnDisk() >= newest, run, "what had been saved is gone");
    for (const Copy& copy : {_main, _backup})
      Require(HoldsWhatItBrought(copy), run, "progress was saved without what it brings, or the reverse");
    // Checks the copy with the most progress, the main one if both are level. If that copy cannot
    // be read, there is nothing to check.
    if (const Copy& found = Progress(_main) == NewestOnDisk() ? _main : _backup; found.Game())
      _subject.Check(_folder.Path(), *found.Game());
    // A save is due once the interval has been passed, and so one of this game's long frames after it.
    Require(diskIsFull || lost <= GameStateSaveManager::LocalSaveInterval() + 1, run,
            std::to_string(lost) + " " + _subject.Steps + " were lost");
    // On a full disk saves may fail, so a loss there says nothing about the interval.
    if (!diskIsFull) LongestLoss = std::max(LongestLoss, lost);
    FullDisks += diskIsFull;
    KillsInAWrite += !diskIsFull && IsBetweenTwoSaves();

    // Comes after this run's checks, and only where both copies can be read, so that one of them
    // stays whole for the next start.
    if (_random.Value() < 0.3 && Progress(_main) != None && Progress(_backup) != None) {
      (_random.Value() < 0.5 ? _main : _backup).Damage(_random);
      DamagedCopies++;
    }
  }

  // Gives 0 if neither copy can be read, so a game that starts from nothing has to report step 0
  // as loaded.
  int NewestOnDisk() const { return std::max({Progress(_main), Progress(_backup), 0}); }

  int KillsInAWrite = 0;
  int FullDisks = 0;
  int DamagedCopies = 0;
  int LongestLoss = 0;

 private:
  static void Require(bool holds, int run, const std::string& otherwise) {
    if (!holds) throw std::runtime_error("run " + std::to_string(run) + ": " + otherwise);
  }

  int Progress(const Copy& copy) const {
    const auto game = copy.Game();
    return game ? _subject.Progress(*game) : None;
  }

  bool HoldsWhatItBrought(const Copy& copy) const {
    const auto game = copy.Game();
    // An old copy may be from before this run.
    const int brought = game ? _witness->Belongings.at(_subject.Progress(*game)).load() : 0;
    return brought == 0 || brought == Belongings(*game);
  }

  // A leftover partial file, or two copies at different steps, is taken as the mark of a kill
  // during a save. It is only counted, not held against the game.
  bool IsBetweenTwoSaves() const {
    return fs::exists(_main.Path.string() + ".partial") || fs::exists(_backup.Path.string() + ".partial") ||
           Progress(_main) != Progress(_backup);
  }

  void PlayAndKill(int run, bool diskIsFull) {
    // Clears the last run's report before the fork, so neither process can mistake it for this
    // one's.
    new (_witness) Witness;
    const rlim_t roomLeft = diskIsFull ? _random.Range(0, int{Ballast}) : RLIM_INFINITY;
    const pid_t game = fork();
    if (game < 0) throw std::runtime_error("no process could be started");
    if (game == 0) {
      try {
        PlayUntilKilled(_subject, _folder.Path(), run, roomLeft, *_witness);
      } catch (const std::exception& failure) {
        std::fprintf(stderr, "%s\n", failure.what());
      }
      // Reached only if the game ended or threw, since the kill leaves the child no chance to get
      // here.
      _witness->HasFailed = true;
      _exit(1);
    }
    const int saves = _random.Range(0, _subject.Saves);
    const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(30);
    // Waits for the boot even if no saves were drawn, and then for that many saves. Past the
    // deadline it sets HasFailed, which ends the loop and makes Run throw.
    while (!_witness->HasFailed && (_witness->Loaded == None || _witness->SavesWritten < saves)) {
      if (std::chrono::steady_clock::now() > deadline) _witness->HasFailed = true;
      std::this_thread::sleep_for(std::chrono::microseconds(100));
    }
    // Up to 8 ms more scatter the kills over whatever the game does after the last awaited save.
    std::this_thread::sleep_for(std::chrono::microseconds(_random.Range(0, 8000)));
    kill(game, SIGKILL);
    // Makes sure that the child is gone before its files are read, and leaves no zombie behind.
    waitpid(game, nullptr, 0);
  }

  const Subject& _subject;
  Engine::RandomGenerator _random;
  // Stands before the two copies, because their paths are built from it.
  Engine::TemporaryFolder _folder;
  Copy _main{_folder.Path() / "Preferences" /
             (Engine::Digests::Sha1(LocalCopies::GameDataPrefsKey) + ".prefs")};
  Copy _backup{_folder.Path() / BackupFile::Name, true};
  // Ordinary memory would be copied at the fork, and the parent would not see what the child
  // writes.
  Witness* _witness = static_cast<Witness*>(
      mmap(nullptr, sizeof(Witness), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
};

}  // namespace

void Torture(Engine::Arguments& arguments) {
  const double runs = arguments.TakeNumber("--runs").value_or(500);
  const double seed = arguments.TakeNumber("--seed").value_or(1);
  const std::string subject = arguments.TakeWord("subject");
  // Leaves before ExpectEnd, as TortureServer is handed the arguments itself.
  if (subject == "server") return TortureServer(static_cast<int>(std::min(runs, 1e6)), seed, arguments);
  const auto found = std::ranges::find(Subjects, subject, [](const auto& pair) { return pair.first; });
  if (found == std::end(Subjects))
    throw std::invalid_argument("only save, crates, purchase and server can be tortured");
  arguments.ExpectEnd();

  const Subject& tortured = *found->second;
  // Hashing turns any number, fractions too, into a whole seed. The same seed repeats the draws,
  // but where a kill lands still depends on the machine's speed.
  Torturer torturer(tortured, std::hash<double>()(seed));
  int run = 0;
  while (run < runs) torturer.Run(++run);
  // If nothing had ever been saved, the runs could have passed their checks without showing
  // anything.
  if (torturer.NewestOnDisk() == 0)
    throw std::runtime_error(std::string("there never were any ") + tortured.Steps);
  std::printf("%d kills, %d of them inside a save; %d full disks; %d damaged copies.\n", run,
              torturer.KillsInAWrite, torturer.FullDisks, torturer.DamagedCopies);
  std::printf(
      "The newest whole copy was loaded each time. With room on the disk, at most %d %s were lost; %d are "
      "left.\n",
      torturer.LongestLoss, tortured.Steps, torturer.NewestOnDisk());
}

}  // namespace Tools::Lab
