#include "features/tutorials/steps/return_to_lab.h"

#include "creatures/growth/growth_fixture.h"

namespace Zal {
namespace {

class ReturnToLabTest : public GrowthFixture {
 protected:
  // Whose DNA would do for a creature.
  static void Discover(const std::string& species) {
    const auto creature = Engine::New<Creature>();
    creature->CreatureDataId = species;
    creature->Dna = 500;
    PlayerSave::Instance().TryToDiscoverCreature(creature, false);
  }
  bool IsShown() {
    CallToActionReturnLab::ShowPopup();
    return _popups.IsPopupOpen(PopupCallToActionReturnLab::POPUP_ID);
  }
};

TEST_F(ReturnToLabTest, RemindsOnceOfCreaturesThatWouldFillTheCollection) {
  for (const char* species : {"mossback", "duskhopper", "briarkin", "puddlefang"}) Own(species, 1);
  Discover("glimmertail");
  EXPECT_FALSE(IsShown()) << "with it he would have only five";
  Discover("emberfin");
  EXPECT_TRUE(IsShown());
  Tap("_closeButton");
  EXPECT_FALSE(IsShown()) << "once is enough";
}

}  // namespace
}  // namespace Zal
