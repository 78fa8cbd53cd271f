#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/layout/Grid.h"
#include "game/lobby/LoginTopButtonLayoutLogic.h"
#include "game/ui/LeadsTo.h"

/// Shows every entry that the lobby can have, with its badge and its time, even if there is nothing behind it.
inline void showAllEntries(const Object& lobby) {
    for (auto* row : lobby.allInChildren<LoginTopButtonLayoutLogic>()) row->cancelAll();
    for (const ILayerOutItem* entry : lobby.allInChildren<ILayerOutItem>()) {
        for (Object* above = &entry->object(); above != &lobby; above = above->parent()) above->show();
        for (const char* news : {"badge", "time"})
            if (Object* child = entry->object().child(news)) child->show();
        if (Object* time = entry->object().child("time/text")) time->get<Label>()->setText("47h:12m:05s");
        if (Grid* grid = entry->object().parent()->get<Grid>()) grid->layOut();
    }
}
