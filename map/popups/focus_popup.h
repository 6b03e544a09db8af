// The base of what frames a thing on the map while the player looks at it closely: its parts stand at the edges of the
// screen, and the thing itself between them. The popup goes with the thing, and with the map.
//
//   DefineFocusPopup<PopupSupplyDropFocusView>(world);   // in the folder's setup.cpp
#pragma once
#include "engine/scene/template.h"
#include "map/world/objects/focusable_map_object.h"
#include "map/world/places/map_object_type.h"
#include "ui/popups/popup.h"
#include "ui/widgets/timer.h"

namespace Zal {

struct GeoPointReportParameters;

class FocusPopup : public Popup {
 public:
  // In metres or feet, as the player has chosen.
  static std::string TextOfDistance(int32_t metres);

  // Overrides call this, too, unless their popup has none of these buttons.
  void Describe(Fields& fields) override {
    fields("_gpsLessButton", _gpsLessButton);
    fields("_vipButton", _vipButton);
    fields("_reportButton", _reportButton);
  }

 protected:
  // Overrides call these, too. The bars of the screen are away meanwhile.
  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;
  void OnFrame() final;

  // Says the names that the rest of the game is to know.
  virtual std::string BlockerId() const = 0;
  virtual MapObjectType ObjectType() const = 0;
  // To those whom a membership would bring into reach, when they ask for it.
  virtual void OpenMembership() const {}
  // The thing is still there.
  virtual bool IsObjectThere() const = 0;
  // In each frame until it has gone, since the player may walk.
  virtual void UpdateView() {}

  // What the player reports who finds that it shouldn't stand there; none where nobody can.
  virtual Engine::Ptr<GeoPointReportParameters> WhatIsReported() const { return nullptr; }
  // The same for what stands at a place.
  static Engine::Ptr<GeoPointReportParameters> ReportOf(const FocusableMapObject& object, std::string type);

  // What the player reads, in reach of the thing or not. Without GPS he can't go to one that is far: then the text says
  // that, and a button, which children don't have, helps to switch it on.
  void SayHint(const Ref<Text>& text, const char* key, bool isFar) const;

  // Sounds as the popup opens, and whenever it comes into the player's reach or leaves it.
  void HearReach(bool isInReach);

  // A button to the membership, for those whom it would bring into reach.
  void OfferMembership(bool isInReachOfMembers) const { _vipButton->Owner().SetActive(isInReachOfMembers); }

  // Until when a live event keeps the thing there, on a timer that goes away for any other thing. Answers the time that
  // is left.
  static Orvex::TimeSpan CountDown(Timer& timer, const std::string& eventId);

  // Where the thing stands; set with the popup's parameters.
  std::string _locationId;

 private:
  void Report() const;

  std::optional<bool> _wasInReach;

  Ref<Button> _gpsLessButton, _vipButton, _reportButton;
};

// Puts the popup's canvas over the screens, without anything behind its parts.
void AddFocusPopupParts(Engine::SceneObject& root);

template <class T>
void DefineFocusPopup(Engine::World& world) {
  world.Get<Engine::Templates>().Define(std::string(T::POPUP_ID), [](Engine::SceneObject& root) {
    root.Add<T>();
    AddFocusPopupParts(root);
  });
}

}  // namespace Zal
