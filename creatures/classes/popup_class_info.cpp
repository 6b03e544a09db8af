#include "creatures/classes/popup_class_info.h"

#include "core/util/localize.h"
#include "events/team_selection_events.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

void PopupClassInfo::OpenPopup(const Ptr<CreatureClass>& creatureClass, Exit exit) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(CLASS, creatureClass);
  parameters->addParam(CLOSE_METHOD, exit == Exit::Back);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupClassInfo::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_chart", _chart);
  fields("_background", _background);
  fields("_closeButton", _closeButton);
}

void PopupClassInfo::ArrangeTemplate() {
  _background->Owner().SetParent(&_chart->Owner(), Engine::KeepPlace::Local);
  _background->Owner().SetSiblingIndex(0);
  PutPart(_background->Owner(), {}, {ClassChart::WIDTH, ClassChart::HEIGHT});
}

void PopupClassInfo::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _listeners.Add(_chart->Tapped, this, &PopupClassInfo::SetCreatureClass);
}

void PopupClassInfo::SetPopupParameters(const Parameters& parameters) {
  if (parameters.getParam(CLOSE_METHOD)) SetLabel(*_closeButton, Localize("IDS_BATTLE_BACK"));
  SetCreatureClass(parameters.getParam(CLASS));
  EventDelegate::FireClassInfoOpened();
}

void PopupClassInfo::SetCreatureClass(const Ptr<CreatureClass>& creatureClass) {
  _title->SetText(Localize(creatureClass ? creatureClass->NameLocId : "IDS_CLASSES"));
  _message->SetText(Localize(creatureClass ? creatureClass->DescLocId : "IDS_CLASSES_DESC"));
  _chart->Show(creatureClass);
  const auto background = creatureClass ? creatureClass->Background.GetNoWarning() : std::nullopt;
  _background->Owner().SetActive(background.has_value());
  if (!background) return;
  _background->LoadImageFromBundle(*background);
  _background->SetAlpha(0.45f);
}

}  // namespace Zal
