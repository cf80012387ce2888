/*
 * Makes up names and faces for one place. The constructor puts all faces into one shuffled list,
 * and Draw takes a name first and then the face that goes with it. The names already used, the
 * latest first names and the order of the faces carry over from one draw to the next.
 */
#include "server/People/Strangers.h"

#include <algorithm>

namespace Server {
namespace {

using Names::Looks;

// What players can choose: pictures by their keys, and managers by their numbers.
struct Faces {
  Looks looks;
  std::vector<const char*> Pictures;
  std::vector<int> Managers;
};

// Each kind of looks needs at least one face here, since Draw uses what it finds without asking
// whether it found one.
const Faces AllFaces[] = {
    {Looks::Woman,
     {"Female Manager 1", "Female Manager 2", "Female Manager 3", "Racer"},
     {1, 3, 7, 9, 11, 13, 15, 17, 19, 21, 23, 25, 27, 29, 31, 35, 37, 39, 41, 43, 46, 47}},
    {Looks::Man,
     {"Male Manager 1", "Male Manager 2", "Male Manager 3", "Nest", "Bath"},
     {2, 4, 5, 6, 8, 10, 12, 14, 16, 18, 20, 22, 24, 26, 28, 30, 32, 33, 34, 36, 38, 40, 42, 44}},
    {Looks::Anybody, {"Hen", "Sloth", "Llama", "Raccoon", "Cat", "Goat", "Yeti", "Frog", "Spa"}, {45, 48}}};

// Enough for a team. There must be others, of women and of men.
constexpr std::size_t FirstNamesApart = 10;

// The number has at least two digits: 7 gives "Outfit-Manager07", 12 gives "Outfit-Manager12".
std::string ModelOf(int manager) {
  return (manager < 10 ? "Outfit-Manager0" : "Outfit-Manager") + std::to_string(manager);
}

}  // namespace

Strangers::Strangers(Engine::RandomGenerator random) : _random(random) {
  for (const Faces& faces : AllFaces) {
    for (const char* picture : faces.Pictures) _faces.push_back({picture, faces.looks});
    for (const int manager : faces.Managers) _faces.push_back({ModelOf(manager), faces.looks});
  }
  // A Fisher-Yates shuffle: each place from the last down gets one of the faces up to and
  // including itself.
  for (int last = static_cast<int>(_faces.size()) - 1; last > 0; last--)
    std::swap(_faces[last], _faces[_random.Range(0, last + 1)]);
}

Strangers::Stranger Strangers::Draw() {
  Names::DrawnName name = Names::Draw(_random);
  // The order matters: Reserve takes the name, so it is asked only once the first name is known to
  // be fresh.
  while (std::ranges::count(_lastFirstNames, name.FirstName) > 0 || !Reserve(name.Text))
    name = Names::Draw(_random);
  if (!name.FirstName.empty()) _lastFirstNames.push_back(name.FirstName);
  if (_lastFirstNames.size() > FirstNamesApart) _lastFirstNames.erase(_lastFirstNames.begin());
  // The first match is the one unseen for longest. A name for anybody takes any face, but a face
  // for anybody goes to no woman's or man's name.
  const auto face = std::ranges::find_if(_faces, [&](const Face& candidate) {
    return name.looks == Looks::Anybody || candidate.looks == name.looks;
  });
  // Moves the face to the end and keeps the order of the others: taking b from a, b, c, d leaves
  // a, c, d, b.
  std::rotate(face, face + 1, _faces.end());
  return {std::move(name.Text), _faces.back().Avatar};
}

}  // namespace Server
