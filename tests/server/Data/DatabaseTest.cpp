/*
 * Opens SQLite files through Database, which brings them to the latest version by a list of
 * migrations and rebuilds them when they are damaged. The tests cover versions, several openers at
 * once, nested changes, and damage made by overwriting pages with zeros. The last fixture writes
 * the old form of the server's own database and checks, by calls to a server, what becomes of its
 * players.
 */
#include "engine/Storage/Files.h"
#include "engine/Storage/TemporaryFolder.h"
#include "server/Data/Database.h"
#include "tests/support/CapturedLog.h"
#include "tests/support/Matchers.h"
#include "tests/support/ServerTest.h"

namespace Server {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
namespace fs = std::filesystem;
using Purpose = SqliteConnection::Purpose;

// The page size that SQLite uses by default. Pages are counted from zero here, so page 0 is the
// one with the file's header.
constexpr std::size_t PageBytes = 4096;

// Keeps the length of the file. No connection may have it open, and a page beyond the end makes
// replace throw.
void WipePage(const fs::path& file, std::size_t page) {
  const std::string bytes = Engine::Files::Read(file);
  Engine::Files::Write(file, std::string(bytes).replace(page * PageBytes, PageBytes, PageBytes, '\0'));
}

struct DatabaseTest : testing::Test {
  // Captures the bare pointer, so the text has to outlive the migration; string literals do.
  static Database::Migration Statement(const char* statement) {
    return [=](SqliteConnection& connection) { connection.Run(statement); };
  }

  // A thousand names, of which it costs a few.
  void FillAndWipeAPage() const {
    {
      Database database(file, migrations);
      // One transaction for all rows instead of a thousand small ones. The scope around it closes
      // the database before the page is wiped, so that the rows are in the file itself and not in
      // a journal.
      database.Together([&] {
        for (int row = 0; row < 1000; row++)
          database.Run("INSERT INTO names VALUES (?)", {std::string(100, 'x') + std::to_string(row)});
      });
    }
    WipePage(file, 10);
  }
  static int Count(Database& database) {
    return std::stoi(database.Read("SELECT count(*) FROM names").at(0).at(0));
  }

  Engine::TemporaryFolder folder;
  fs::path file = folder.Path() / "Test.sqlite";
  // The length of this list is the version: a test adds an entry to play a newer server and uses
  // the plain list to play the older one.
  std::vector<Database::Migration> migrations{Statement("CREATE TABLE names (name TEXT)")};
};

TEST_F(DatabaseTest, ComesToEachNewVersionOnceAndRefusesANewerOne) {
  Database(file, migrations).Run("INSERT INTO names VALUES ('ida')");
  auto later = migrations;
  later.push_back(Statement("ALTER TABLE names ADD COLUMN age REAL DEFAULT 7"));
  // In the second round the column is there already, and to add it again would fail. The 7 reads
  // as 7.0 because the column is REAL.
  for (int start = 0; start < 2; start++)
    EXPECT_THAT(Database(file, later).Read("SELECT * FROM names"), ElementsAre(ElementsAre("ida", "7.0")));
  EXPECT_THAT([&] { Database(file, migrations).Open(); }, FailsWith("newer server"));
  EXPECT_EQ(fs::status(file).permissions(), fs::perms::owner_read | fs::perms::owner_write);
}

TEST_F(DatabaseTest, ProcessesThatOpenANewFileTogetherMakeItsTablesOnce) {
  std::thread other;
  auto slow = migrations;
  slow.push_back(Statement("CREATE TABLE ages (age REAL)"));
  // A copy from before slow[0] is replaced. Both lists make the same tables; they differ only in
  // that the slow one starts the other opener midway.
  const auto quick = slow;
  // Runs while the first opener is still making the tables. The other must wait and then look at
  // the version anew; if it went by what it saw at first, its CREATE TABLE would fail.
  slow[0] = [&](SqliteConnection& connection) {
    quick[0](connection);
    other = std::thread([&] { EXPECT_NO_THROW(Database(file, quick).Open()); });
    // Long enough for the other to see that there are no tables yet.
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
  };
  EXPECT_NO_THROW(Database(file, slow).Open());
  other.join();
  EXPECT_NO_THROW(Database(file, quick).Open());
}

TEST_F(DatabaseTest, AChangeHoldsAsAWholeAndReadersGoOnBesideIt) {
  Database database(file, migrations);
  const auto count = [&] { return database.Read("SELECT count(*) FROM names").at(0).at(0); };
  const auto add = [&] { database.Run("INSERT INTO names VALUES ('ida')"); };
  // The inner Together joins the outer one and does not commit by itself. Thus two rows are seen
  // within, a reader on another thread still sees none, and the exception takes back both.
  EXPECT_THROW(database.Together([&] {
    add();
    database.Together(add);
    EXPECT_EQ(count(), "2");
    std::thread([&] { EXPECT_EQ(count(), "0"); }).join();
    throw std::runtime_error("stop");
  }),
               std::runtime_error);
  EXPECT_EQ(count(), "0");
  database.Together(add);
  EXPECT_EQ(count(), "1");
}

TEST_F(DatabaseTest, AWipedPageCostsOnlyItsOwnRows) {
  const CapturedLog log{Engine::Log::Level::Warning};
  FillAndWipeAPage();
  // Count wants a database that it can change, which a plain temporary cannot be passed as. The
  // pointer gives one that is closed again at the end of this line.
  const int count = Count(*std::make_unique<Database>(file, migrations));
  // A name has about 100 bytes, so a page of 4096 holds fewer than 40 of them, and more than 950
  // must be left.
  EXPECT_GT(count, 950);
  EXPECT_LT(count, 1000);
  EXPECT_THAT(log.Lines, ElementsAre(HasSubstr("set aside as Test.sqlite.damaged-1")));

  // Nothing of this is a database. A new one with its tables takes its place, and the file set
  // aside gets the next free number.
  Engine::Files::Write(file, std::string(5000, 'x'));
  EXPECT_EQ(Database(file, migrations).Run("INSERT INTO names VALUES ('new') RETURNING name").size(), 1u);
  EXPECT_TRUE(fs::exists(file.string() + ".damaged-2"));
}

TEST_F(DatabaseTest, DamageThatIsMetOnTheWayToANewVersionCostsOnlyItsOwnRows) {
  const CapturedLog log{Engine::Log::Level::Warning};
  FillAndWipeAPage();
  auto later = migrations;
  // Adding a column leaves the rows as they are, but the UPDATE visits each of them and so runs
  // into the wiped page in the middle of the migration.
  later.push_back([](SqliteConnection& connection) {
    connection.Run("ALTER TABLE names ADD COLUMN age REAL");
    connection.Run("UPDATE names SET age = 7");
  });
  Database database(file, later);
  EXPECT_NO_THROW(database.Open());
  EXPECT_GT(Count(database), 950);
}

TEST_F(DatabaseTest, WhatCannotBeMendedOnAFullDiskOrBeforeASuddenEndIsMendedLater) {
  const CapturedLog log{Engine::Log::Level::Warning};
  FillAndWipeAPage();
  const Engine::TemporaryFolder killed;
  bool isFull = true;
  const auto makeTables = migrations[0];
  // Mending makes the tables anew by the migrations, so this steps in halfway. It copies the
  // folder as a sudden end would leave it, and then fails as a full disk would.
  migrations[0] = [&](SqliteConnection& connection) {
    makeTables(connection);
    if (!isFull) return;
    fs::copy(folder.Path(), killed.Path());
    throw std::runtime_error("the disk is full");
  };
  Database database(file, migrations);
  EXPECT_THAT([&] { Count(database); }, FailsWith("disk is full"));
  isFull = false;
  // The same Database object tries again after its failure. The copy of the half-mended folder is
  // then opened by itself and has to come out as well.
  EXPECT_GT(Count(database), 950);
  EXPECT_GT(Count(*std::make_unique<Database>(killed.Path() / file.filename(), migrations)), 950);
}

// The first servers kept saved games in a table, without secrets.
struct OldSavesTest : ServerTest {
  static constexpr int Players = 60;

  static std::string IdOf(int player) { return "player" + std::to_string(player); }
  static std::string GameOf(int player) {
    // Between 0 and 9000 bytes, so that some games fit into a page with others and some run over
    // several pages.
    const std::string ballast(player % 7 * 1500, 'x');
    return R"({"sid":"id)" + std::to_string(player) + R"(","clid":"1","x":")" + ballast + R"("})";
  }

  OldSavesTest() {
    SqliteConnection old(file, Purpose::Changing);
    for (const char* statement :
         {"CREATE TABLE accounts (player TEXT PRIMARY KEY, platform TEXT, app_version TEXT, created REAL, "
          "seen "
          "REAL)",
          "CREATE TABLE saves (player TEXT PRIMARY KEY, state TEXT NOT NULL, saved REAL)", "BEGIN"}) {
      old.Run(statement);
    }
    for (int player = 0; player < Players; player++) {
      const std::string id = IdOf(player), game = GameOf(player);
      const SqliteConnection::Value values[] = {id, game};
      old.Run("INSERT INTO saves VALUES (?, ?, 1)", values);
    }
    // This state is valid JSON but no saved game, so its player has nothing by which he could
    // prove himself.
    old.Run(R"(INSERT INTO saves VALUES ('odd', '{"a":1}', 1))");
    old.Run("COMMIT");
  }

  fs::path file = data.Path() / "Server.sqlite";
};

TEST_F(OldSavesTest, KeepTheirPlayersWhoProveThemselvesByTheGame) {
  // The old table holds no secrets, so the first caller is refused until he shows the game. The
  // sid of another player's game does not help him.
  EXPECT_EQ(SaveOf(IdOf(3)), "401");
  EXPECT_EQ(Save(IdOf(3), R"({"sid":"id4","clid":"1"})"), 401);
  EXPECT_EQ(Call("data/findSave", {{"state", GameOf(3)}}, SecretOf(IdOf(3))).Status, 200);
  EXPECT_EQ(SaveOf(IdOf(3)), GameOf(3));
  EXPECT_EQ(Save("odd", GameAt(1)), 200) << "what was no saved game does not keep its player out";
}

TEST_F(OldSavesTest, AWipedPageCostsAFewPlayersAndNobodyIsToldThatHeHadNone) {
  const std::string whole = Engine::Files::Read(file);
  const std::size_t pages = whole.size() / PageBytes;
  // The ballast alone fills more than 60 pages, so the step is at least 12. The first round wipes
  // page 0, with the file's header.
  for (std::size_t page = 0; page < pages; page += pages / 5) {
    // Whatever an earlier round has left must go: saves in Players would hide a loss, and a
    // journal would not belong to the file that is put back.
    fs::remove_all(data.Path() / "Players");
    for (const char* journal : {"-wal", "-shm"}) fs::remove(file.string() + journal);
    Engine::Files::Write(file, whole);
    WipePage(file, page);
    Start();
    int lost = 0;
    for (int player = 0; player < Players; player++) {
      const auto reply = Call("data/findSave", {{"state", GameOf(player)}}, SecretOf(IdOf(player)));
      // A player whose game is lost must get an error. An answer without a game would tell him
      // that he never had one.
      ASSERT_TRUE(reply.Status == 500 || reply.Body.find("saveData") != std::string::npos)
          << player << ": " << reply.Body;
      lost += reply.Status == 500;
    }
    EXPECT_LE(lost, 20) << "page " << page;
    TakeLog();
  }
}

}  // namespace
}  // namespace Server
