/*
 * Turns rows of text into SVG paths for a coast and the areas within it. Coast rows become smooth
 * closed curves, which are cut into lines at their named points, and border rows add lines between
 * points that are already placed. An area strings such lines together into a ring. Neighbours take
 * the same stored line, one of them backwards if need be, so their edges coincide. Rows are
 * handled in order, so points and borders must come before the rows that use them.
 */
#include "tools/atlas/Outlines.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/Core/Words.h"
#include "engine/Math/Vector2.h"

namespace Tools {
namespace {

using namespace Engine;

struct NamedPoint {
  std::string Name;
  Vector2 Place;
};

// Its end, after the two points that bend it.
struct Curve {
  // The start is not kept: it is the end of the curve before, or the point from which the line
  // sets out.
  Vector2 First, Second, End;
};

using Line = std::vector<Curve>;

// "A=3,4" gives the name A, and "3,4" an empty name. The first number is read up to the comma,
// where std::stof stops.
NamedPoint ReadPoint(std::string_view word) {
  const std::size_t equals = word.find('=');
  const std::string place(equals == word.npos ? word : word.substr(equals + 1));
  const std::size_t comma = place.find(',');
  if (comma == place.npos) throw std::invalid_argument(std::string(word) + " is no point");
  return {std::string(word.substr(0, equals == word.npos ? 0 : equals)),
          {std::stof(place), std::stof(place.substr(comma + 1))}};
}

std::vector<NamedPoint> ReadPoints(std::string_view words) {
  std::vector<NamedPoint> points;
  for (auto word = TakeWord(words); !word.empty(); word = TakeWord(words)) points.push_back(ReadPoint(word));
  return points;
}

// Passes on smoothly at both ends.
Curve Bend(Vector2 before, Vector2 start, Vector2 end, Vector2 after) {
  // One sixth makes a Catmull-Rom spline of Bézier curves, so that two curves meeting at a point
  // share its tangent. From 6,0 to 12,6 with neighbours 0,0 and 18,6 the bending points are 8,1
  // and 10,5.
  constexpr float Pull = 1.0f / 6;
  return {start + (end - before) * Pull, end - (after - start) * Pull, end};
}

std::string Written(Vector2 point) {
  return std::to_string(std::lround(point.X)) + "," + std::to_string(std::lround(point.Y));
}

std::string Closed(Vector2 start, const Line& line) {
  std::string shape = "M" + Written(start);
  for (const Curve& curve : line)
    shape += " C" + Written(curve.First) + " " + Written(curve.Second) + " " + Written(curve.End);
  return shape + " Z";
}

std::string Path(const std::string& id, const std::string& shape) {
  return "<path id=\"" + id + "\" d=\"" + shape + "\"/>\n";
}

class Outlines {
 public:
  void AddPoints(std::string_view words) {
    // A name given again moves the point for later rows, while lines already made stay as they
    // are.
    for (const NamedPoint& point : ReadPoints(words)) _places[point.Name] = point.Place;
  }

  void AddIsland(std::string_view words) {
    const std::vector<NamedPoint> coast = ReadPoints(words);
    const std::size_t count = coast.size();
    const auto at = [&](std::size_t index) { return coast[index % count].Place; };
    Line whole;
    // Curve i runs from point i to the next. Adding count before taking 1 keeps the unsigned index
    // from falling below zero, so point 0 has the last one before it.
    for (std::size_t i = 0; i < count; i++)
      whole.push_back(Bend(at(i + count - 1), at(i), at(i + 1), at(i + 2)));

    // Between one named point and the next lies a line that areas can take.
    const auto isNamed = [](const NamedPoint& point) { return !point.Name.empty(); };
    const auto first = std::ranges::find_if(coast, isNamed) - coast.begin();
    std::string from;
    Line line;
    // Starts at a named point and takes one step more than there are points, to come back to it
    // and store the last line. A, p, B, q gives A to B with curves 0 and 1, and B to A with 2 and
    // 3. A single named point gets the whole island as a line to itself.
    for (std::size_t i = static_cast<std::size_t>(first); i <= static_cast<std::size_t>(first) + count; i++) {
      const NamedPoint& point = coast[i % count];
      if (isNamed(point)) {
        // Stored before the curve of this point is added, since that curve already belongs to the
        // next line.
        if (!from.empty()) _lines[{from, point.Name}] = std::exchange(line, {});
        from = point.Name;
        _places[from] = point.Place;
      }
      line.push_back(whole[i % count]);
    }
    // Islands share one path, each as a closed part of its own.
    _coast += (_coast.empty() ? "" : " ") + Closed(at(0), whole);
  }

  void AddBorder(const std::string& from, const std::string& to, std::string_view words) {
    // Both ends are doubled, as a curve needs a neighbour on either side. With no points between,
    // the four places A, A, B, B give one straight curve.
    std::vector<Vector2> places{PlaceOf(from), PlaceOf(from)};
    for (const NamedPoint& point : ReadPoints(words)) places.push_back(point.Place);
    places.insert(places.end(), 2, PlaceOf(to));
    Line& line = _lines[{from, to}];
    for (std::size_t i = 0; i + 3 < places.size(); i++)
      line.push_back(Bend(places[i], places[i + 1], places[i + 2], places[i + 3]));
  }

  std::string DrawCoast() const { return Path("coast", _coast); }

  std::string DrawArea(const std::string& name, std::string_view words) const {
    std::vector<std::string> ring;
    for (auto word = TakeWord(words); !word.empty(); word = TakeWord(words)) ring.emplace_back(word);
    Line around;
    for (std::size_t i = 0; i < ring.size(); i++) {
      // The remainder leads from the last point back to the first and closes the ring.
      const Line side = LineBetween(ring[i], ring[(i + 1) % ring.size()]);
      around.insert(around.end(), side.begin(), side.end());
    }
    return Path("area-" + name, Closed(PlaceOf(ring.front()), around));
  }

 private:
  Vector2 PlaceOf(const std::string& name) const {
    const auto found = _places.find(name);
    if (found == _places.end()) throw std::invalid_argument("there is no point " + name);
    return found->second;
  }

  Line LineBetween(const std::string& from, const std::string& to) const {
    // The direction asked for comes first: where a coast has just two named points, A to B and B
    // to A are different shores.
    if (const auto found = _lines.find({from, to}); found != _lines.end()) return found->second;
    const auto found = _lines.find({to, from});
    if (found == _lines.end()) throw std::invalid_argument("there is no border from " + from + " to " + to);
    Line back;
    for (std::size_t i = found->second.size(); i-- > 0;) {
      const Curve& there = found->second[i];
      // Going backwards swaps the bending points, and each curve ends where it used to start. For
      // the first stored curve that start is no curve's end, but the point the line set out from.
      back.push_back({there.Second, there.First, i > 0 ? found->second[i - 1].End : PlaceOf(to)});
    }
    return back;
  }

  std::string _coast;
  std::map<std::string, Vector2> _places;
  std::map<std::pair<std::string, std::string>, Line> _lines;
};

}  // namespace

std::string DrawOutlines(std::string_view text) {
  Outlines outlines;
  std::string drawn = "<defs>\n";
  for (auto row = TakeWord(text, "\n"); !row.empty(); row = TakeWord(text, "\n")) {
    std::string_view kind = TakeWord(row, ":");
    // Drops the character at which the kind ended. The minimum keeps substr in range when nothing
    // is left.
    const std::string_view words = row.substr(std::min<std::size_t>(1, row.size()));
    const std::string_view verb = TakeWord(kind);
    const std::string name(TakeWord(kind));
    if (verb == "coast") {
      outlines.AddIsland(words);
    } else if (verb == "inner") {
      outlines.AddPoints(words);
    } else if (verb == "border") {
      // "A-B" is split at its first dash into A and B. Without a dash the second name is empty,
      // and both minimums keep substr in range.
      const std::size_t dash = std::min(name.find('-'), name.size());
      outlines.AddBorder(name.substr(0, dash), name.substr(std::min(dash + 1, name.size())), words);
    } else if (verb == "area") {
      drawn += outlines.DrawArea(name, words);
      drawn += "<clipPath id=\"in-" + name + "\"><use href=\"#area-" + name + "\"/></clipPath>\n";
    } else {
      throw std::invalid_argument("no line of an outline begins with " + std::string(verb));
    }
  }
  return drawn + outlines.DrawCoast() + "</defs>";
}

}  // namespace Tools
