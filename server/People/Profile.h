#pragma once

#include <string>

#include "engine/Records/FieldList.h"

namespace Server {

// What others see of a player, as his game reads it.
struct Profile {
  struct Cards {
    void Fields(Engine::FieldList& f);

    int Common = 0, Rare = 0, Epic = 0, Legendary = 0;
  };
  struct Trophies {
    void Fields(Engine::FieldList& f);

    int Bronze = 0, Silver = 0, Gold = 0, Diamond = 0;
  };
  // In the countries "1" to "7".
  struct Earnings {
    void Fields(Engine::FieldList& f);

    std::string America = "0", Canada = "0", Europe = "0", Moon = "0", Britain = "0", Australia = "0",
                Mars = "0";
  };

  void Fields(Engine::FieldList& f);

  std::string PlayerId;
  std::string Name;
  std::string PictureUrl;
  std::string ProfileImageName;
  std::string HighestLocation;
  // He tells his code to whom he wants, so nobody learns it here.
  std::string FriendCode;
  std::string AvatarSelection;
  std::string TableCount = "0";
  int SkillPoints = 0;
  std::string EventStrains = "0";
  Cards Strains;
  Cards Managers;
  Trophies TrophyCounts;
  Earnings Earned;
};

}  // namespace Server
