// Shows one of several options, and the list of all when it is tapped.
//
// The opened list is a child named "Dropdown List". Somewhere in it lies "Content", whose first child is the
// hidden item that the others were copied from; the "Label" in each item shows its option.
//
// Changed is raised when the value has changed, by a choice or by code; SetValueSilently doesn't raise it, and
// neither do new options.
#pragma once
#include <string>
#include <vector>

#include "engine/interface/selectable.h"
#include "engine/interface/widget_event.h"

namespace Engine {

struct DropdownOption {
  std::string Text;
  Ptr<Engine::Sprite> Sprite;
  void Describe(Fields& fields);
};

class Dropdown : public Selectable, public ClickHandler, public KeyHandler {
 public:
  void Describe(Fields& fields) override;

  // --- Options. Changing them keeps the value within their number.
  const std::vector<DropdownOption>& Options() const { return _options; }
  void SetOptions(const std::vector<std::string>& texts);
  void AddOptions(const std::vector<std::string>& texts);

  // The index of the chosen option.
  int32_t Value() const { return _value; }
  void SetValue(int32_t value) { Set(value, true); }
  void SetValueSilently(int32_t value) { Set(value, false); }
  WidgetEvent<int32_t> Changed;

  // Shows the chosen option's text and picture: the "Label" below this object unless others are set.
  Ref<Text> Caption;
  Ref<Image> CaptionImage;
  void RefreshCaption();

  // --- The list
  // What items are copied from; a plain one is made when this is empty.
  Ref<SceneObject> ItemTemplate;
  bool IsOpen() const { return _list && !_list->IsDestroyed(); }
  Event<bool> Toggled;  // whether it is open now
  void Show();
  void Hide();

  void OnPointerClick(const PointerEvent& event) override;
  void OnSubmit() override;

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Set(int32_t value, bool notifies);
  void PlaceList(RectTransform& list, float height) const;
  void FillList(SceneObject& content, float itemHeight);

  std::vector<DropdownOption> _options;
  int32_t _value = 0;
  Ref<SceneObject> _list;
};

}  // namespace Engine
