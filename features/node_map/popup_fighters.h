// The base of screens that list the creatures for a road of battles, with what they have left of their health: a tour's, or
// those of a trial isle; also those that count for a community event. Who derives from it says what it shows (ShowFighters), and
// what a tap on a creature does.
#pragma once
#include "creatures/picker/creature_picker.h"
#include "data/records/resources/resource_cost.h"
#include "ui/popups/popup.h"
#include "ui/popups/popup_extension.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupFighters : public Popup {
 public:
  void Describe(Fields& fields) override;

 protected:
  // For ArrangeTemplate. A button at the foot leaves some of the list's room free.
  void Arrange(PopupTag tag, float footHeight = 0);
  // After it, where there is no picture.
  void LeaveOutBanner();
  // After it: a line for the larger event that the shown one is part of.
  void PlaceSeason(Text& title, Timer& timer);
  // After it: a button beside the title, which leads to more.
  void PlaceInfo(Button& button);
  void OnEnabled() override;

  void ShowHead(const std::string& title, const std::string& description,
                const Ptr<Orvex::GlimraEvent>& event);
  // The player's own are copies with their wounds, where MarkCard shows those. The fallen come after the rest of his own.
  void ShowFighters(const std::string& title, const CreaturePicker::Creatures& known,
                    const CreaturePicker::Creatures& unknown = {});
  virtual Ptr<IResourceCost> GetRestoreCost(const Creature& creature) const = 0;
  virtual void OnRosterCardClicked(const Ptr<Creature>& creature) = 0;
  virtual void MarkCard(CreaturePickerCard& card) const;

  static bool IsUnknown(const Creature& creature);
  // The player has the DNA to create or evolve it. Who rests in a sanctuary comes home first.
  static bool CanGrow(const Creature& creature);

  Ref<PreviewImageLoader> _banner;
  Ref<CreaturePicker> _picker;

 private:
  Ref<Engine::Image> _background;
  Ref<Text> _title, _description;
  Ref<Timer> _timerText;
  Ref<Button> _closeButton;
  Ref<PopupSortingRosterController> _sortingMenu;
  Ref<FilterMenu> _filterMenu;
};

}  // namespace Zal
