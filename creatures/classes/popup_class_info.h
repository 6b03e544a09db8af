// Explains the classes of creatures: one of them, or, until the player taps one, what there are.
#pragma once
#include "creatures/classes/class_chart.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupClassInfo : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupClassInfo";
  // A Ptr<CreatureClass>, none for all of them; a bool: whether the button says "Back".
  static constexpr Key<Ptr<CreatureClass>> CLASS = "class";
  static constexpr Key<bool> CLOSE_METHOD = "CloseMethod";

  enum class Exit { Back, Close };
  static void OpenPopup(const Ptr<CreatureClass>& creatureClass, Exit exit);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void SetCreatureClass(const Ptr<CreatureClass>& creatureClass);

  Ref<Text> _title;
  Ref<Text> _message;
  Ref<ClassChart> _chart;
  Ref<PreviewImageLoader> _background;  // where such creatures are at home
  Ref<Button> _closeButton;
};

}  // namespace Zal
