/*
 * Checks the writing of amounts with letter suffixes and the reading of such text back into
 * numbers. The tables cover rounding, borders between suffixes and the ends of the range of
 * double, and one test sends powers of 1000 through both directions.
 */
#include <gmock/gmock.h>

#include <cmath>
#include <limits>

#include "engine/Math/Color.h"
#include "game/Util/NumberFormat.h"

namespace Tovra::NumberFormat {
namespace {

constexpr double Infinity = std::numeric_limits<double>::infinity();
constexpr double Largest = std::numeric_limits<double>::max();

TEST(NumberFormat, WritesAScaledValueABlankAndASuffix) {
  // From 1e18 on, suffixes have two letters that count like digits: 1e93 is 25 steps further and
  // gives az, 1e96 gives ba. 1e306 is 96 steps on, or 3 times 26 plus 18, which gives ds.
  const std::pair<double, const char*> cases[] = {
      {0.5, "0 "},
      {0.99, "0 "},
      {0.995, "1 "},
      {-1, "0 "},
      {-5, "0"},
      {42, "42 "},
      {42.7, "43 "},
      {999.995, "1000 "},
      {1000, "1 K"},
      {1234, "1.23 K"},
      {1500, "1.50 K"},
      {999'999, "1000 K"},
      {123'456'789, "123.46 M"},
      {1e9, "1 B"},
      {1e12, "1 T"},
      {1e15, "1 Q"},
      {2.5e18, "2.50 aa"},
      {1e21, "1 ab"},
      {1e93, "1 az"},
      {1e96, "1 ba"},
      {1e306, "1 ds"},
      {Largest, "179.77 ds"},
      {Infinity, "NaN NaN"},
      {-Infinity, "0"},
      {std::nan(""), "NaN"},
  };
  for (const auto& [value, text] : cases) EXPECT_EQ(LetterSuffix(value), text) << value;
}

TEST(NumberFormat, PrecisionBlankAndMinimumCanBeChosen) {
  const struct {
    // A negative precision works like 0. Below the minimum, 12,345.9 is cut to 12345 and not
    // rounded, while an amount equal to the minimum already gets its suffix.
    double Value;
    int Precision;
    bool AddSpace;
    double Minimum;
    const char* Text;
  } cases[] = {
      {1000, 1, true, -1, "1.0 K"},
      {1000, 3, true, -1, "1.000 K"},
      {1678, 0, true, -1, "2 K"},
      {1678, -3, true, -1, "2 K"},
      {1234, 2, false, -1, "1.23K"},
      {12'345.9, 1, true, 100'000, "12345"},
      {100'000, 1, true, 100'000, "100.0 K"},
      {5e9, 1, true, 1e10, "5000000000"},
  };
  for (const auto& row : cases)
    EXPECT_EQ(LetterSuffix(row.Value, row.Precision, row.AddSpace, row.Minimum), row.Text);
}

TEST(NumberFormat, EveryPowerOf1000StartsASuffixOfItsOwnAndReadsBack) {
  for (int digits = 3; digits <= 306; digits += 3) {
    const double power = std::stod("1e" + std::to_string(digits));
    EXPECT_EQ(PrefixValue(power), "1") << power;
    // The nearest double below the power must still have the smaller suffix, so an inexact
    // division may not shift the border.
    EXPECT_NE(SuffixOnly(power), SuffixOnly(std::nextafter(power, 0))) << power;
    EXPECT_EQ(Parse(LetterSuffix(power)), power);
  }
}

TEST(NumberFormat, TheSuffixCanHaveAColourAndASizeOfItsOwn) {
  // The alpha of 0 is left out of the tag. The blue of 0.04 is 10.2 of 255 and becomes 0A.
  EXPECT_EQ(SuffixColoredSized(1500, Engine::Color{1, 0.5f, 0.04f, 0}, 20),
            "1.50 <color=\"#FF800A\"><size=20>K</size></color>");
}

TEST(NumberFormat, ParsesAnAmountWithItsSuffix) {
  // Blanks inside a number are skipped and an unknown suffix is ignored. A second point gives 0,
  // and 999ds is beyond the range and becomes the largest double.
  const std::pair<const char*, double> cases[] = {
      {" 1.5 K ", 1500}, {"2m", 2e6},  {"3aa", 3e18}, {"1 000", 1000},  {"12.5\n", 12.5},   {"1e3", 1000},
      {"5x", 5},         {"1.2.3", 0}, {"1.2.3k", 0}, {"1k5k", 15'000}, {"999ds", Largest},
  };
  for (const auto& [text, value] : cases) EXPECT_EQ(Parse(text), value) << text;
  // Apart from leading blanks, the text has to start with a digit to count as a number.
  for (const char* text : {"", "  ", "k5", "-5", ".5"}) EXPECT_TRUE(std::isnan(Parse(text))) << text;
}

}  // namespace
}  // namespace Tovra::NumberFormat
