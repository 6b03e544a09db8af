// The player chooses the title that others read under his name, among those that he has earned, the latest
// first, or none.
#pragma once
#include "ui/popups/popup.h"
#include "ui/widgets/rows.h"

namespace Zal {

class TitleRow : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(int32_t titleIndex, const std::string& text, bool isChosen);
  // Raised with the title's number.
  Engine::Event<int32_t> Chosen;

 private:
  void OnEnabled() override;

  Ref<Button> _titleButton;
  int32_t _titleIndex = 0;
};

class PopupChooseTitle : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupChangePlayerTitle";
  static constexpr int32_t NO_TITLE = -1;

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void ShowTitles();

  bool _isAlphabetical = false;
  Ref<Text> _title;
  Ref<Engine::SceneObject> _titles;
  Rows<TitleRow> _rows{_titles};
  Ref<Button> _sortButton, _closeButton;
};

}  // namespace Zal
