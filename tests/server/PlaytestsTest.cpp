/*
 * Sends the snapshots of playtest recordings to a server and reads them back through the
 * operator's command. Beginning a recording returns the name of its sheet, and later rows have to
 * carry that name and come from the same player. Record and Operate stand for these two sides.
 */
#include <gmock/gmock.h>

#include "engine/Core/Arguments.h"
#include "server/Operator/Commands.h"
#include "server/Playtests.h"
#include "tests/support/ServerTest.h"

using namespace testing;

namespace {

struct PlaytestsTest : ServerTest {
  // What the reply says, and the sheet's name.
  std::pair<std::string, std::string> Record(Fields fields, const std::string& player = "ida") {
    // The fields are a copy, so this does not touch the caller's. The address is set by hand
    // because this request does not go where Post would send it.
    fields.Set("balanceId", "Lemonade");
    auto request = Post("", fields, SecretOf(player));
    request.Url = "/api/admin/playtest-recorder";
    auto reply = DataIn(server->Answer(request, address));
    return {reply.Contains("success") ? "success" : reply.FindOrAdd("error").Text,
            reply.FindOrAdd("sheetName").Text};
  }

  std::string Operate(std::vector<std::string> words) {
    return Server::Operator::CarryOut(server->data(), Engine::Arguments(std::move(words)));
  }
};

TEST_F(PlaytestsTest, EachRecordingGetsASheetToWhichOnlyItsPlayerAdds) {
  const auto [started, first] = Record({{"isInit", "true"}});
  EXPECT_EQ(started, "success");
  const std::string second = Record({{"isInit", "true"}}).second;
  EXPECT_NE(first, second);

  EXPECT_EQ(Record({{"sheetName", first}, {"snapshotTabSeparated", "1\ta"}}).first, "success");
  EXPECT_EQ(Record({{"sheetName", second}, {"snapshotTabSeparated", "2\tb"}}).first, "success");
  EXPECT_EQ(Record({{"sheetName", first}, {"snapshotTabSeparated", "-3,000.5\tc"}}).first, "success");
  // Its recording could not begin one, and an earlier one is another's.
  EXPECT_THAT(Record({{"snapshotTabSeparated", "4"}}).first, HasSubstr("no such"));
  EXPECT_THAT(Record({{"sheetName", first}, {"snapshotTabSeparated", "4"}}, "max").first,
              HasSubstr("no such"));
  // A line break would begin a second row, and the escape character could steer the terminal that
  // shows the sheet. A cell may begin with a minus only as a number: "-3,000.5" was taken above,
  // "-9+cmd" is not.
  for (const char* text : {"5\n6", "7\x1b[2J", "8\t=WEBSERVICE(A1)", "-9+cmd|' /C calc'!A0"})
    EXPECT_THAT(Record({{"sheetName", first}, {"snapshotTabSeparated", text}}).first,
                HasSubstr("not one row"));

  EXPECT_EQ(Operate({"playtests", first}), "1\ta\n-3,000.5\tc\n");
  EXPECT_EQ(Operate({"playtests", second}), "2\tb\n");

  // As after damage to the file.
  server->data().Main.Run("DELETE FROM playtests WHERE sheet = ?", {second});
  server->data().Main.Run("UPDATE playtests SET began = NULL, player = NULL");
  // The list has to cope with missing values and leaves them blank, and the sheet without rows is
  // no longer in it.
  EXPECT_EQ(Operate({"playtests"}), first + "\t\t2 rows\n");
  const std::string third = Record({{"isInit", "true"}}).second;
  // A recording that has begun but has no rows yet cannot be printed.
  EXPECT_THROW(Operate({"playtests", third}), std::invalid_argument);
}

}  // namespace
