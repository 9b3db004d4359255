// Records that one operation writes belong together: they reach the disk when the operation ends, all or none. When it
// ends with an exception, no file changes.
//     Together together;
//     ...                  // any number of SaveData calls
#pragma once

#include "data/save/SaveData.h"

class Together {
public:
    Together();
    ~Together();

private:
    SaveHold hold_;
    int exceptions_;
};

// Saves the full record, the account and the summary; without a golfer only the account.
void SaveAllRecords();
