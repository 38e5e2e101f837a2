// Who hears of a merge: goals, tasks, experience, effects. Each through a guard of its own.
#pragma once

class DrawnObject;
struct Merge;

class MergeReports {
public:
    static void Started(const Merge& merge, DrawnObject& leader);  // the leader still stands
    static void Finished(const Merge& merge, DrawnObject& mainOutput);
    // A copy for sale, in home and event areas.
    static void OfferDuplicate(DrawnObject& object);
};
