/*
 * Checks how the members that a record names in its Fields method are found by name, read from
 * text, copied and called. TableOf turns that method into a table, and the type of each member
 * decides how its value is read or copied. Popup brings the hard cases together: two bases, nested
 * containers, handlers and no copy constructor. Link adds one whenever it is copied through its
 * own type, which makes the route of a copy visible in the numbers.
 */
#include <gmock/gmock.h>

#include "engine/Records/FieldList.h"
#include "engine/Records/Json.h"

namespace Engine {
namespace {

enum class Side { Left, Right = 4, Top };
// The text repeats the enumerators with their values, so Top has to follow Right = 4 here too and
// counts as 5.
constexpr auto EnumNames(Side) { return "Left, Right = 4, Top"; }

// Copies to the next number, as a reference that is remapped would.
struct Link {
  int Target = 0;
};

}  // namespace

// A specialization must stand in a namespace that encloses its template, so the unnamed one is
// closed around it.
template <>
struct TypeOf<Link> final : ValueType {
  void Copy(void* to, const void* from) const override {
    static_cast<Link*>(to)->Target = static_cast<const Link*>(from)->Target + 1;
  }
};

namespace {

struct Tab {
  Link Page;
  void Fields(FieldList& f) { f("Page", Page); }
};

// Its virtual function and Title come before Closable inside a Popup. The two bases therefore have
// different addresses, and a field or handler of Closable works only if the pointer is shifted.
struct Frame {
  virtual ~Frame() = default;
  std::string Title;
};

class Closable {
 public:
  int Closings() const { return _closings; }
  void Fields(FieldList& f) {
    f("Closings", _closings);
    f("OnClose", &Closable::OnClose);
  }

 private:
  void OnClose() noexcept { ++_closings; }

  int _closings = 0;
};

struct Popup : Frame, Closable {
  Popup() = default;
  // With this, a Popup can be copied only field by field through its table.
  Popup(const Popup&) = delete;

  void Fields(FieldList& f) {
    // A base with its own list is added by calling it. Frame has none, so Title is listed here.
    Closable::Fields(f);
    f("Title", Title);
    f("Side", side);
    f("Width", Width);
    f("Tabs", Tabs);
    f("Links", Links);
    f("First", First);
    f("Shared", Shared);
    f("Dock", &Popup::Dock);
    f("Rename", &Popup::Rename);
    f("Show", &Popup::Show);
  }
  bool Dock(Side to) { return std::exchange(side, to) != to; }
  void Rename(const std::string& title) { Title = title; }
  void Show(std::string_view) const {}

  Side side = Side::Left;
  std::optional<float> Width;
  std::vector<Tab> Tabs;
  OrderedMap<int, Link> Links;
  std::optional<Tab> First;
  Ptr<Tab> Shared;
};

template <class T>
std::optional<T> FromText(std::string_view text) {
  std::optional<T> value;
  const bool isRead = ValueTypeOf<std::optional<T>>.ReadText(&value, text);
  // A refused text must leave the optional empty, and an accepted one must fill it.
  EXPECT_EQ(isRead, value.has_value()) << text;
  return value;
}

TEST(FieldList, FieldsOfEveryBaseAreFoundInAnyCase) {
  Popup popup;
  const Field* field = TableOf<Popup>().Find("closings");
  // In gives the address of the field inside this popup, which is where ReadText stores the 7.
  ASSERT_TRUE(field && field->Type->ReadText(field->In(&popup), "7"));
  EXPECT_EQ(popup.Closings(), 7);
  EXPECT_EQ(TableOf<Popup>().Find("Closing"), nullptr);
}

TEST(FieldList, HandlersReachTheirOwnBaseAndReadTheirArgument) {
  Popup popup;
  const FieldTable& table = TableOf<Popup>();
  table.FindHandler("OnClose")->Call(&popup);
  table.FindHandler("Dock")->Call(&popup, "Top");
  table.FindHandler("Rename")->Call(&popup, "Shop");
  EXPECT_EQ(popup.Closings(), 1);
  EXPECT_EQ(popup.side, Side::Top);
  EXPECT_EQ(popup.Title, "Shop");

  EXPECT_TRUE(table.FindHandler("Show")->Accepts("anything"));
  EXPECT_FALSE(table.FindHandler("OnClose")->Accepts("1"));
  EXPECT_FALSE(table.FindHandler("Dock")->Accepts("Middle"));
  // Call refuses with an exception what Accepts turns down beforehand.
  EXPECT_THROW(table.FindHandler("Dock")->Call(&popup, "Middle"), std::invalid_argument);
  EXPECT_EQ(table.FindHandler("OnOpen"), nullptr);
}

TEST(FieldList, ACopyReachesEveryNestedValueThroughItsOwnTypeAndSharesPointers) {
  Popup original;
  original.Tabs = {{{1}}, {{2}}};
  original.Links = {{9, {3}}};
  original.First = Tab{{4}};
  original.Shared = MakePtr<Tab>();
  Popup copy;
  // The copy starts with values of its own, a width and link 8, which must be gone afterwards.
  copy.Width = 5.0f;
  copy.Links = {{8, {}}};

  TableOf<Popup>().Copy(&copy, &original);

  ASSERT_EQ(copy.Tabs.size(), 2);
  // Each number is one higher than in the original, 2 + 1 here, so lists, maps and optionals all
  // copied their Link through its own type. Shared still points to the same Tab.
  EXPECT_EQ(copy.Tabs[1].Page.Target, 3);
  ASSERT_EQ(copy.Links.size(), 1);
  EXPECT_EQ(copy.Links.Find(9)->Target, 4);
  EXPECT_EQ(copy.First->Page.Target, 5);
  EXPECT_EQ(copy.Shared, original.Shared);
  EXPECT_FALSE(copy.Width);
}

TEST(FieldList, FieldsOfAPartCountAsTheRecordsOwnAndStayApartInACopy) {
  struct Account {
    int Visits = 0;
    std::string Name;
  };
  struct Game {
    void Fields(FieldList& f) {
      // The account lies in memory of its own, outside the Game. Naming it as a part lets its
      // members be listed as fields; without that they would be refused like the one in Outside
      // below.
      f.HasPart(account);
      f("Coins", Coins);
      f("Name", account->Name);
    }
    int Coins = 0;
    Ptr<Account> account = MakePtr<Account>();
  };
  const auto game = Json::Parse<Game>(R"({"Name": "Ada", "Coins": 3})");
  EXPECT_EQ(game.account->Name, "Ada");
  // Fields are written in the order of the list, not in the order in which they were read.
  EXPECT_EQ(Json::Write(game), R"({"Coins":3,"Name":"Ada"})");

  Game copy;
  TableOf<Game>().Copy(&copy, &game);
  // The copy keeps its own account and receives the values, unlike a Ptr that is listed as a
  // field, which is shared.
  copy.account->Name += '!';
  EXPECT_EQ(copy.account->Name, "Ada!");
  EXPECT_EQ(game.account->Name, "Ada");
}

TEST(FieldList, AKeyTwiceAndAMemberOutsideTheRecordAreRefused) {
  struct Twice {
    int Count = 0;
    void Fields(FieldList& f) {
      f("c", Count);
      f("c", Count);
    }
  };
  struct Outside {
    void Fields(FieldList& f) {
      static int count = 0;
      // A static variable has no place inside the record, so no offset could lead to it.
      f("c", count);
    }
  };
  EXPECT_THROW(TableOf<Twice>(), std::logic_error);
  EXPECT_THROW(TableOf<Outside>(), std::logic_error);
}

TEST(FieldList, ValuesAreReadFromTheirTextForms) {
  EXPECT_EQ(FromText<bool>("true"), true);
  EXPECT_EQ(FromText<Side>("top"), Side::Top);
  // A number is accepted even if no enumerator has it.
  EXPECT_EQ(FromText<Side>("9"), static_cast<Side>(9));
  EXPECT_EQ(EnumName(static_cast<Side>(5)), "Top");
  EXPECT_EQ(FromText<Vector2>("3"), (Vector2{3, 3}));
  EXPECT_EQ(FromText<Vector2>(" 1.5  -2 "), (Vector2{1.5f, -2}));
  // One number fills both axes of a vector; two numbers for edges are used twice, as 1, 2, 1, 2.
  EXPECT_EQ(FromText<Edges>("1 2"), (Edges{1, 2, 1, 2}));
  EXPECT_EQ(FromText<Edges>("1 2 3 4"), (Edges{1, 2, 3, 4}));
  EXPECT_EQ(FromText<Rect>("1 2 3 4"), (Rect{{1, 2}, {3, 4}}));
  // Short colors double each digit, so f80 means ff8800.
  EXPECT_EQ(FromText<Color>("#f80"), Color::FromRgb(0xff8800));
  EXPECT_EQ(FromText<Color>("#FF000000"), (Color{1, 0, 0, 0}));
  EXPECT_EQ(FromText<Color>("Teal"), Color::FromRgb(0x008080));
}

TEST(FieldList, MalformedTextFormsAreRefused) {
  EXPECT_FALSE(FromText<bool>("yes!"));
  EXPECT_FALSE(FromText<int>("3000000000"));
  EXPECT_FALSE(FromText<float>("NaN"));
  EXPECT_FALSE(FromText<Side>("3000000000"));
  // None of the three types takes three or five numbers, and whatever follows a number must be a
  // number too.
  for (const char* text : {"", "1 2 3", "1 x", "1 2 3 4 5"}) {
    EXPECT_FALSE(FromText<Vector2>(text) || FromText<Edges>(text) || FromText<Rect>(text)) << text;
  }
  // "#-1-1-1" has the right length, and its pairs would pass as numbers if signs were allowed.
  for (const char* text : {"#", "#12345", "#12g", "#-1-1-1", "ff0000"})
    EXPECT_FALSE(FromText<Color>(text)) << text;
}

}  // namespace
}  // namespace Engine
