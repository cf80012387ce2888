/*
 * Draws names like those that players give themselves, from fixed lists of words and the caller's
 * generator. Draw picks one of four forms, three of them around a first name whose list decides
 * the looks.
 */
#include "server/People/DrawnNames.h"

#include <cstddef>

namespace Server::Names {
namespace {

constexpr const char* Manners[] = {"Mellow", "Lucky",  "Sunny",  "Sleepy", "Dizzy", "Misty",  "Jolly",
                                   "Green",  "Purple", "Rusty",  "Foggy",  "Happy", "Cosmic", "Sticky",
                                   "Lazy",   "Turbo",  "Golden", "Breezy", "Funky", "Minty"};
constexpr const char* Things[] = {"Otter", "Thumb",  "Farmer", "Badger", "Leaf",  "Cactus", "Panda",
                                  "Baron", "Gopher", "Sprout", "Moose",  "Toad",  "Comet",  "Pickle",
                                  "Trim",  "Bandit", "Fern",   "Wizard", "Llama", "Bee"};
constexpr const char* Women[] = {"Gina",  "Aiko",  "Lena", "Zoe",   "Ines", "Freya",
                                 "Carla", "Priya", "Tess", "Amara", "Dana", "Mika"};
constexpr const char* Men[] = {"Tomas", "Ravi",  "Marcus", "Pavel", "Omar", "Diego",
                               "Noah",  "Jonas", "Sven",   "Hugo",  "Luca", "Felix"};

// Takes the length from the array itself, so the lists can grow freely. It counts on Range leaving
// out its upper bound.
template <std::size_t Count>
std::string OneOf(const char* const (&words)[Count], Engine::RandomGenerator& random) {
  return words[random.Range(0, static_cast<int>(Count))];
}

}  // namespace

DrawnName Draw(Engine::RandomGenerator& random) {
  // Form 0 gives "Gina42", 1 gives "Gina K.", 2 gives "Lucky Gina" and 3 gives "LuckyOtter", which
  // has no first name and fits anybody.
  const int form = random.Range(0, 4);
  if (form == 3) return {DrawForAnybody(random)};
  const Looks looks = random.Range(0, 2) == 0 ? Looks::Woman : Looks::Man;
  const std::string name = looks == Looks::Woman ? OneOf(Women, random) : OneOf(Men, random);
  if (form == 0) return {name + std::to_string(random.Range(10, 100)), looks, name};
  if (form == 1) return {name + " " + static_cast<char>('A' + random.Range(0, 26)) + ".", looks, name};
  return {OneOf(Manners, random) + " " + name, looks, name};
}

// Twenty words of each kind make 400 names, so the same one can well be drawn twice.
std::string DrawForAnybody(Engine::RandomGenerator& random) {
  return OneOf(Manners, random) + OneOf(Things, random);
}

}  // namespace Server::Names
