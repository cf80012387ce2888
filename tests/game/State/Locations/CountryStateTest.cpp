/*
 * Checks how a country's cash is paid out, taken in and held back, including amounts that are not
 * usable numbers. Payments go through DeductCash on a country of their own. Income goes through
 * the location, which adds it to the country's cash or leaves it waiting to be collected,
 * depending on where the player is and what the screen shows.
 */
#include <cmath>

#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/TravelPresentation.h"
#include "tests/support/PlacesTest.h"

using namespace Tovra;
using namespace testing;

namespace {

using CountryStateTest = PlacesTest;

TEST_F(CountryStateTest, APaymentTakesWholeUnitsFromCashThatIsRoundedUp) {
  const struct {
    double Cash, Amount;
    bool IsPaid;
    double Left, Spent;
    std::size_t Errors = 0;
  } cases[] = {{100.25, 100.75, true, 0.25, 100.75},
               {100.25, 101.5, true, 0, 101.5},
               {100.25, 102, false, 100.25, 0},
               {0, 0.75, true, 0, 0.75},
               {100, -5, true, 100, 0, 2},
               {100, NAN, false, 100, 0, 1},
               {100, INFINITY, false, 100, 0, 1},
               {Money::NotForSale, Money::NotForSale, false, Money::MostCash, 0}};
  for (const auto& test : cases) {
    SCOPED_TRACE(test.Amount);
    CountryState payer("1");
    payer.SetCash(test.Cash);
    std::vector<std::string> heard;
    // Declared after the list, so it is destroyed before the list that its handlers write to.
    Engine::Lifetime ear;
    GameEvents::OnCashChanged.Subscribe(ear, [&] { heard.emplace_back("changed"); });
    GameEvents::OnCashRemoved.Subscribe(
        ear, [&](const std::string& id, double) { heard.push_back("removed " + id); });

    // The goods are delivered before the listeners hear of the change, and a refused payment calls
    // neither.
    EXPECT_EQ(payer.DeductCash(test.Amount, [&] { heard.emplace_back("delivered"); }), test.IsPaid);

    EXPECT_EQ(payer.Cash(), test.Left);
    EXPECT_EQ(payer.LifeTimeSpend, test.Spent);
    EXPECT_EQ(heard, (test.IsPaid ? std::vector<std::string>{"delivered", "changed", "removed 1"}
                                  : std::vector<std::string>()));
    EXPECT_EQ(TakeLog().size(), test.Errors);
  }
}

TEST_F(CountryStateTest, NoAmountSpoilsTheCashOrWhatWaitsToBeCollected) {
  GrowLocationState& away = *state->FindOrCreateLocationState("2");
  // Just the 5 arrives. NaN, infinity and the negative amount leave both the cash and the waiting
  // sum as they were.
  for (const double amount : {5.0, double{NAN}, double{INFINITY}, -9.0}) {
    location.AddCash(amount);
    away.AddCash(amount);
    EXPECT_EQ(country.Cash(), 5);
    EXPECT_EQ(away.UncollectedCash, 5);
  }
  EXPECT_THAT(TakeLog(),
              Contains(HasSubstr("A negative amount of: -9 was attempted to be added to CountryId: 1")));

  // Added twice to show that the sums stop at MostCash and do not grow past it on a second
  // payment.
  for (int time = 0; time < 2; time++) {
    location.AddCash(Money::NotForSale);
    away.AddCash(Money::NotForSale);
  }
  EXPECT_THAT((std::array{country.Cash(), country.LifeTimeEarning, away.UncollectedCash}),
              Each(Money::MostCash));
  EXPECT_TRUE(country.HasCash(Money::MostCash));
  EXPECT_FALSE(country.HasCash(Money::NotForSale));
}

TEST_F(CountryStateTest, IncomeWaitsWhileTheMapHidesTheFloor) {
  struct Map final : Presentation, TravelPresentation {
    // Puts itself in place of the game's presentation, and the destructor takes it out again so
    // that later tests do not use a destroyed object.
    Map() { Replacement = this; }
    ~Map() override { Replacement = nullptr; }
    TravelPresentation& Travel() override { return *this; }
    bool IsCountryMapShowing() const override { return true; }
  } map;
  double announced = 0;
  GameEvents::OnUncollectedCashAdded.Subscribe(
      listener, [&](const std::string&, double amount) { announced += amount; });

  location.AddCash(7);

  EXPECT_EQ(country.Cash(), 0);
  EXPECT_EQ(location.UncollectedCash, 7);
  EXPECT_EQ(announced, 7);
}

}  // namespace
