// Each folder of records lists its classes and their type tokens in one function, in its tokens.cpp.
#pragma once
#include "data/framework/forward.h"

namespace Zal {

void RegisterAbilityRecords(TypeTokens& tokens);
void RegisterAchievementRecords(TypeTokens& tokens);
void RegisterBattleRecords(TypeTokens& tokens);
void RegisterConfigurationRecords(TypeTokens& tokens);
void RegisterCreatureRecords(TypeTokens& tokens);
void RegisterEventRecords(TypeTokens& tokens);
void RegisterFeatureRecords(TypeTokens& tokens);
void RegisterMapRecords(TypeTokens& tokens);
void RegisterResourceRecords(TypeTokens& tokens);
void RegisterSettingsRecords(TypeTokens& tokens);
void RegisterSocialRecords(TypeTokens& tokens);
void RegisterStoreRecords(TypeTokens& tokens);
void RegisterTutorialRecords(TypeTokens& tokens);

// All of them, and the kinds of content that records link to; once, however often it is called.
void RegisterAllRecords();

}  // namespace Zal
