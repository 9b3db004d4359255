// Saves all records that one operation changes together: they are written when the operation ends, all or none. If it
// ends with an exception, no file changes.
//     ScopedSave save;
//     ...                  // any number of SaveData calls
#pragma once

#include "data/save/SaveData.h"

class ScopedSave {
public:
    ScopedSave();
    ~ScopedSave();

private:
    SaveTransaction transaction_;
    int exceptionsAtStart_;
};

// Saves the golfer's full record and summary and the account; without a golfer, only the account.
void SaveGolferAndAccount();
