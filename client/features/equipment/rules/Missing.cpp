#include "client/features/equipment/rules/Missing.h"

#include "client/ui/services/Hints.h"
#include "ui/EUIPanel.h"

namespace client {

void GuideToGet(Award award, int item) {
    constexpr int coins = 5418, yuanbao = 5419; // what they are among the things
    constexpr int forge = EUIPanel::eStrengthenWindowUI;
    if (award == Award::Item || ask::guideToGet.IsAnswered())
        ask::guideToGet(static_cast<int>(award), forge, item);
    else
        NameWhatIsMissing(static_cast<int>(award), forge, award == Award::Coins ? coins : yuanbao);
}

} // namespace client
