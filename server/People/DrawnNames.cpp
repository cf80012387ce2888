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
constexpr const char* People[] = {"Gina",  "Tomas", "Aiko",  "Ravi",  "Lena",  "Marcus", "Zoe",   "Pavel",
                                  "Ines",  "Omar",  "Freya", "Diego", "Mika",  "Noah",   "Carla", "Jonas",
                                  "Priya", "Sven",  "Tess",  "Hugo",  "Amara", "Luca",   "Dana",  "Felix"};

template <std::size_t Count>
std::string OneOf(const char* const (&words)[Count], Engine::RandomGenerator& random) {
  return words[random.Range(0, static_cast<int>(Count))];
}

}  // namespace

std::string Draw(Engine::RandomGenerator& random) {
  switch (random.Range(0, 4)) {
    case 0:
      return OneOf(People, random) + std::to_string(random.Range(10, 100));
    case 1:
      return OneOf(People, random) + " " + static_cast<char>('A' + random.Range(0, 26)) + ".";
    case 2:
      return OneOf(Manners, random) + OneOf(Things, random);
    default:
      return OneOf(Manners, random) + " " + OneOf(People, random);
  }
}

std::string DrawAnother(Engine::RandomGenerator& random, std::set<std::string>& taken) {
  std::string name = Draw(random);
  while (!taken.insert(name).second) name = Draw(random);
  return name;
}

std::string DrawAvatar(Engine::RandomGenerator& random) {
  return (random.Range(0, 2) == 0 ? "Male" : "Female") + std::string(" Manager ") +
         std::to_string(random.Range(1, 4));
}

}  // namespace Server::Names
